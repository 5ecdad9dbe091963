using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>
/// Hands that the tutorial sends: one taps the battle button, one pulls the map towards the next planet. A third taps the team's button for
/// whoever lacks a hero or an alien.
/// </summary>
public sealed class MapHints : Component
{
    [Authored] internal ProgressionMapPanel panel = null!;

    /// <summary>From the first to the last.</summary>
    [Authored] internal UIRect[] swipe = [];
    [Authored] internal UIRect equipPointyLocation = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly TutorialTracker tracker = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;

    PointyFinger? battleFinger, swipeFinger, equipPointyFinger;

    protected override void Frame()
    {
        bool isResting = panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests) && !panel.PanelAnimator.IsInTransition();
        if (isResting && panel.battleHighlight.IsActive) battleFinger ??= pointyFingerFactory.Create(Camera.Main!, (UIRect)panel.battleButton.Transform);
        else PointyFinger.End(ref battleFinger);

        if (isResting && panel.equipHighlight.IsActiveInHierarchy && panel.equipButton.IsInteractable) equipPointyFinger ??= PointAtTeam();
        else PointyFinger.End(ref equipPointyFinger);

        bool isQuiet = !actionQueue.IsExecuting && !actionQueue.HasPending;
        if (isQuiet && tracker.GetActiveBeg<TutorialBegUnlockWorldMapZone>() != null)
            swipeFinger ??= pointyFingerFactory.Create(Camera.Main!, swipe);
        else PointyFinger.End(ref swipeFinger);
    }

    protected override void Destroyed()
    {
        PointyFinger.End(ref battleFinger);
        PointyFinger.End(ref swipeFinger);
        PointyFinger.End(ref equipPointyFinger);
    }

    PointyFinger PointAtTeam()
    {
        var finger = pointyFingerFactory.Create(Camera.Main!, equipPointyLocation);
        finger.OverrideRotationAndScale(245, new(-1, 1, 1));
        return finger;
    }
}
