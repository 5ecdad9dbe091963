using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>
/// Plays the abilities of both teams one after the other.
/// Lenses can hold back only the first one: once it has started, the others follow as soon as they can.
/// </summary>
public sealed class AbilityProcessor
{
    readonly QueueSystem queueSystem = new(autoPlay: false);
    readonly LensManager<Lens> deactivateAbilityUseLensManager = new();

    public AbilityProcessor() => deactivateAbilityUseLensManager.OnLensesChanged += TryStartAbilityRun;

    public event Action OnAbilityStarted = () => { };

    public bool AbilityInUse => queueSystem.IsRunningAnySegments.Current;

    /// <summary>Whether abilities are waiting or running.</summary>
    public bool HasAbilities => queueSystem.AnyIndisposableSegmentsExist;

    public bool IsWaitingOrRunning(IQueueSegment ability) => queueSystem.RemainingSegments.Contains(ability);

    public void AddAbility(IQueueSegment queueSegment)
    {
        queueSystem.AddQueueSegment(queueSegment, insertFront: false);
        TryStartAbilityRun();
    }

    public Lens RequestDeactiveAbilityLens() => deactivateAbilityUseLensManager.CreateLens();

    public void TryStartAbilityRun()
    {
        if (AbilityInUse || deactivateAbilityUseLensManager.AnyLensesExist()) return;
        World.Current.Notify(OnAbilityStarted);
        queueSystem.Run();
    }

    public void ClearAllRunningAbilities() => queueSystem.Clear();
}
