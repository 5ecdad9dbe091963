/*
 * Picks one of two authored sequences by asking the turn manager about the end of the bout. The
 * request only wraps Choose in a deferred segment, which runs whatever segment Choose returns.
 */
namespace Vell.Arena;

/// <summary>Runs one sequence if the bout is decided and another one if it isn't. Lost stamina doesn't count.</summary>
public sealed class ResponderRunSequenceByEndCondition : Component, IQueueSegmentCreator
{
    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;

    /// <summary>
    /// Either may be null; that outcome then yields an empty segment.
    /// </summary>
    [Authored] public SceneObject? ConditionMetSequence, ConditionNotMetSequence;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        DeferredQueueSegment.FromQueueSegment(Choose, "OnActionCheckForEndConditions", QueueSegmentInfo.Default, extras);

    IQueueSegment Choose(IVantrelWrapper? payload)
    {
        // Checked when the deferred segment calls this, not at the request, so the answer can
        // reflect what happened in between.
        bool isDecided = combatSystem.CombatTurnManager.CheckBoutEndConditions(staminaValid: false);
        return (isDecided ? ConditionMetSequence : ConditionNotMetSequence) is { } sequence
            ? segHelper.CreateQueueSegment(sequence, payload, queueSegmentExtras: null, concurrently: false)
            : new EmptySegment(QueueSegmentInfo.Default);
    }
}
