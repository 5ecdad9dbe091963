/*
 * Turns each NextZoneUnlockedSignal into one queue of its own, which the responders fill and which
 * then goes to the root action queue as a single entry.
 */
namespace Vell.Game.WorldMap;

/// <summary>Lets the responders on the same object show that the way to the next planet is open.</summary>
public sealed class OnNextZoneUnlockedDispatcher : VantrelInitializableBehaviour
{
    [Inject] readonly SignalBus signalBus = null!;
    [Inject] readonly VellWorldMapActionQueue rootActionQueue = null!;

    readonly List<IQueueableActionResponder> responders = [];

    public void OnNextZoneUnlocked()
    {
        var queue = new QueueablePriorityActionQueue("next_zone_unlocked", rootActionQueue.PopNextNodeActionPriority());
        // With a queue and the trigger StateChange, a QueueableStep adds its step instead of
        // showing its final state at once.
        foreach (var responder in responders) responder.DispatchEvent(NodeDispatchTrigger.StateChange, queue, payload: null);
        // Comes after the loop, so the steps are already in the queue when the root queue receives
        // it.
        rootActionQueue.Enqueue(queue);
    }

    protected override void Initialized()
    {
        Object.GetAll(responders);
    }

    protected override void InitializedThenEnabled() => signalBus.Subscribe<NextZoneUnlockedSignal>(HandleSignal);
    protected override void Deactivated() => signalBus.Unsubscribe<NextZoneUnlockedSignal>(HandleSignal);

    void HandleSignal(NextZoneUnlockedSignal _) => OnNextZoneUnlocked();
}
