using Vell.Game.Tutorial;

namespace Vell.Arena;

/// <summary>Dispatches if the tutorial is in a chosen state, active or inactive, and again with each of its steps.</summary>
public sealed class TutorialActiveStateDispatcher : BaseDispatcher
{
    [Inject] readonly TutorialTracker tracker = null!;

    [Authored] public bool onActive = true, onInactive;

    /// <summary>Whether the tutorial counts as active even while it only waits for something.</summary>
    [Authored] public bool idleBegCountsAsActive = true;

    protected override void Activated()
    {
        tracker.ActivePhase.OnValueChanged += Check;
        tracker.CurrentRequirement.OnValueChanged += Check;
        Check();
    }

    protected override void Deactivated()
    {
        tracker.ActivePhase.OnValueChanged -= Check;
        tracker.CurrentRequirement.OnValueChanged -= Check;
    }

    void Check()
    {
        bool isActive = tracker.ActivePhase.Current != null && (idleBegCountsAsActive || tracker.GetActiveBeg<TutorialBegIdleBeg>() == null);
        if (isActive ? onActive : onInactive) Dispatch();
    }
}
