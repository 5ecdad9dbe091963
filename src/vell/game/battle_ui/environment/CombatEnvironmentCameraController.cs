/*
 * Turns and scales a handle above the camera frame according to requests for pivot and zoom. Each
 * request is a lens with a priority, and the winner among the pivots and the winner among the
 * zooms are applied independently of each other. MoveFrame recomputes both from the existing
 * lenses whenever one is created, finishes or changes its zoom, so nothing has to be undone when a
 * request ends. Without requests the frame returns to no turn and a scale of 1.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <inheritdoc cref="ICombatEnvironmentCameraController"/>
public sealed class CombatEnvironmentCameraController : VantrelInitializableBehaviour, ICombatEnvironmentCameraController
{
    /// <summary>Creates a camera frame around another one, with the aspect ratio of the screen.</summary>
    public sealed class AspectCorrectedFrameFactory : Factory<UIRect, UIRect>;

    /// <summary>How far a request turns the camera frame, in degrees.</summary>
    [Authored] public float pivotAmount = 5;

    /// <summary>The scale of the frame when it is fully zoomed in or out.</summary>
    [Authored] public float zoomInLimit = .35f, zoomOutLimit = 1.8f;

    /// <summary>The parent of the camera frame. It is turned and scaled to move the frame.</summary>
    [Authored] public Transform controlHandle = null!;
    [Authored] public UIRect baseCameraRectTransform = null!, leftTeamFocusRectTransform = null!, rightTeamFocusRectTransform = null!;
    [Inject] readonly AspectCorrectedFrameFactory frameFactory = null!;

    readonly LensManager<EnvironmentCameraPivotLens> CameraPivotLenses = new();
    readonly LensManager<EnvironmentCameraZoomLens> CameraZoomLenses = new();
    UIRect dynamicMatchCameraRectTransform = null!;

    public UIRect DynamicMatchCameraRectTransform
    {
        get
        {
            // The frame is created during initialization, so an early caller would otherwise get
            // null.
            Initialize();
            return dynamicMatchCameraRectTransform;
        }
    }

    public UIRect BaseMatchCameraRectTransform => baseCameraRectTransform;
    public UIRect LeftTeamFocusRectTransform => leftTeamFocusRectTransform;
    public UIRect RightTeamFocusRectTransform => rightTeamFocusRectTransform;

    public Lens RequestPivotLeftLens(float priority) => RequestPivotLens(pivotAmount, priority);
    /// <summary>
    /// Right is the negative angle around the vertical axis, left the positive one.
    /// </summary>
    public Lens RequestPivotRightLens(float priority) => RequestPivotLens(-pivotAmount, priority);
    public Lens RequestZoomInLens(float priority) => RequestZoomLens(priority, zoomAmountNormalized: 1);
    public Lens RequestZoomOutLens(float priority) => RequestZoomLens(priority, zoomAmountNormalized: -1);

    /// <summary>
    /// Takes 1 for fully in, -1 for fully out and 0 for no zoom. The typed lens lets the caller
    /// follow or change the amount while the request lasts.
    /// </summary>
    public EnvironmentCameraZoomLens RequestZoomLens(float priority, float zoomAmountNormalized)
    {
        var lens = CameraZoomLenses.CreateLens();
        (lens.Priority, lens.ZoomAmountNormalized) = (priority, zoomAmountNormalized);
        // The amount was set before this subscription, so the first move needs the explicit call
        // below.
        lens.DiscernibleZoomAmountNormalized.OnValueChanged += MoveFrame;
        // Detaches the handler, so that a finished lens no longer moves the frame if its amount
        // changes.
        lens.Always(() => lens.DiscernibleZoomAmountNormalized.OnValueChanged -= MoveFrame);
        lens.Always(MoveFrame);
        MoveFrame();
        return lens;
    }

    protected override void Initialized()
    {
        dynamicMatchCameraRectTransform = frameFactory.Create(baseCameraRectTransform);
        // Only as a child of the handle does the frame follow its turn and scale.
        dynamicMatchCameraRectTransform.SetParent(controlHandle);
    }

    EnvironmentCameraPivotLens RequestPivotLens(float degrees, float priority)
    {
        var lens = CameraPivotLenses.CreateLens();
        (lens.Pivot, lens.Priority) = (degrees, priority);
        // Unlike a zoom, a pivot isn't observed for changes: the frame moves when the request
        // begins and when it ends.
        lens.Always(MoveFrame);
        MoveFrame();
        return lens;
    }

    void MoveFrame()
    {
        // Lenses can outlast the scene's objects, and finishing one then must not touch a
        // destroyed handle.
        if (!controlHandle.IsAlive()) return;
        float pivot = CameraPivotLenses.Winner(static lens => lens.Priority)?.Pivot ?? 0;
        // Amounts beyond the range count as its ends, so the scale can't pass the limits. With the
        // default limits, 1 gives a scale of .35, .5 gives .675 and -.5 gives 1.4.
        float zoom = Math.Clamp(CameraZoomLenses.Winner(static lens => lens.Priority)?.ZoomAmountNormalized ?? 0, -1, 1);
        // Without zoom the scale is 1. It changes linearly towards the limit.
        float scale = 1 + MathF.Abs(zoom) * ((zoom > 0 ? zoomInLimit : zoomOutLimit) - 1);
        // Sets the whole rotation and scale at once, without easing. Other changes to these values
        // of the handle are lost at the next call.
        controlHandle.LocalEulerAngles = new(0, pivot, 0);
        controlHandle.LocalScale = new(scale, scale, 1);
    }
}
