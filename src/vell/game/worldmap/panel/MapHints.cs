using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>Hands that the tutorial sends: one taps the battle button, one pulls the map towards the next planet.</summary>
public sealed class MapHints : Component
{
    [Authored] internal ProgressionMapPanel panel = null!;

    /// <summary>From the first to the last.</summary>
    [Authored] internal UIRect[] swipe = [];
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly TutorialTracker tracker = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;

    PointyFinger? battleFinger, swipeFinger;

    protected override void Frame()
    {
        bool isResting = panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests) && !panel.PanelAnimator.IsInTransition();
        if (isResting && panel.battleHighlight.IsActive) battleFinger ??= pointyFingerFactory.Create(Camera.Main!, (UIRect)panel.battleButton.Transform);
        else End(ref battleFinger);

        bool isQuiet = !actionQueue.IsExecuting && !actionQueue.HasPending;
        if (isQuiet && tracker.GetActiveBeg<TutorialBegUnlockWorldMapZone>() != null)
            swipeFinger ??= pointyFingerFactory.Create(Camera.Main!, swipe);
        else End(ref swipeFinger);
    }

    protected override void Destroyed()
    {
        End(ref battleFinger);
        End(ref swipeFinger);
    }

    static void End(ref PointyFinger? finger)
    {
        if (finger.IsAlive()) finger.EndPointyFinger();
        finger = null;
    }
}
