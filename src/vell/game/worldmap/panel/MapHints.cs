using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>
/// Shows hands that point for the tutorial: one taps the battle button, another pulls the map towards the next planet. A third one taps the team
/// button if the team has no hero or no alien.
/// </summary>
public sealed class MapHints : Component
{
    [Authored] internal ProgressionMapPanel panel = null!;

    /// <summary>The points of the movement, from the first to the last.</summary>
    [Authored] internal UIRect[] swipe = [];
    [Authored] internal UIRect equipPointyLocation = null!;
    [Inject] readonly PointyFinger.Factory pointyFingerFactory = null!;
    [Inject] readonly TutorialTracker tracker = null!;
    [Inject] readonly VellWorldMapActionQueue actionQueue = null!;

    PointyFinger? battleFinger, swipeFinger, equipPointyFinger;

    protected override void Frame()
    {
        bool isPanelRaised = panel.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState) && !panel.PanelAnimator.IsInTransition();
        if (isPanelRaised && panel.battleHighlight.IsActive) battleFinger ??= pointyFingerFactory.Create(Camera.Main!, (UIRect)panel.battleButton.Transform);
        else PointyFinger.End(ref battleFinger);

        if (isPanelRaised && panel.equipHighlight.IsActiveInHierarchy && panel.equipButton.IsUsable) equipPointyFinger ??= PointAtTeam();
        else PointyFinger.End(ref equipPointyFinger);

        bool isQueueEmpty = !actionQueue.IsExecuting && !actionQueue.HasPending;
        if (isQueueEmpty && tracker.GetActiveBeg<TutorialBegUnlockWorldMapZone>() != null)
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
        finger.OverrideRotationAndScale(rotation: 245, scale: new(-1, 1, 1));
        return finger;
    }
}
