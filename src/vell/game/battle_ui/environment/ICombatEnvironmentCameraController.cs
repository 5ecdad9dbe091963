using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>
/// Turns and zooms a battlefield's own camera frame, a rectangle in the scene that the camera shows completely. If there are several requests, the
/// one with the highest priority counts.
/// </summary>
public interface ICombatEnvironmentCameraController
{
    /// <summary>The camera frame that the requests turn and zoom.</summary>
    UIRect DynamicMatchCameraRectTransform { get; }

    /// <summary>The part of the battlefield that the camera frame contains without any request.</summary>
    UIRect BaseMatchCameraRectTransform { get; }
    UIRect LeftTeamFocusRectTransform { get; }
    UIRect RightTeamFocusRectTransform { get; }

    Lens RequestPivotLeftLens(float priority);
    Lens RequestPivotRightLens(float priority);
    Lens RequestZoomInLens(float priority);
    Lens RequestZoomOutLens(float priority);

    /// <param name="zoomAmountNormalized">Between -1 (fully zoomed out) and 1. The lens can change it later.</param>
    EnvironmentCameraZoomLens RequestZoomLens(float priority, float zoomAmountNormalized);
}
