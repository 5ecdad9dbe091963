using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Turns and zooms a battlefield's own camera frame. Of several wishes the one with the highest priority counts.</summary>
public interface ICombatEnvironmentCameraController
{
    UIRect DynamicMatchCameraRectTransform { get; }
    UIRect BaseMatchCameraRectTransform { get; }
    UIRect LeftTeamFocusRectTransform { get; }
    UIRect RightTeamFocusRectTransform { get; }

    Lens RequestPivotLeftLens(float priority);
    Lens RequestPivotRightLens(float priority);
    Lens RequestZoomInLens(float priority);
    Lens RequestZoomOutLens(float priority);

    /// <param name="zoomAmountNormalized">From -1, as far out as it goes, to 1; the lens may change it later.</param>
    EnvironmentCameraZoomLens RequestZoomLens(float priority, float zoomAmountNormalized);
}
