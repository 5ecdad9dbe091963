using Kestra.Vantrel;
using Kestra.Vantrel.CameraTools;

namespace Vell.Framework.Presentation;

/// <summary>Makes the main camera frame a UI rectangle while this component is enabled.</summary>
public sealed class UiRectCameraOverrideHandle : VantrelInitializableBehaviour, IChaseCameraConfig
{
    [Authored] public CameraConfig cameraConfig = null!;
    [Authored] public UIRect? rectTarget;
    [Authored] public bool jumpToOnStart;
    [Authored] public float priority;
    [Authored] public int offsetLayer;

    [Inject] readonly Instantiator instantiator = null!;

    ChaseCamera chaseCamera = null!;
    UiRectCameraTarget target = null!;

    public ICameraConfig HandleConfig => cameraConfig;

    public ICameraTargetInfoSource Target
    {
        get
        {
            Initialize();
            return target;
        }
    }

    public bool JumpToOnStart => jumpToOnStart;
    public float Priority => priority;
    public int? OffsetLayer => offsetLayer;

    public void SetRectTarget(UIRect? rect)
    {
        Initialize();
        rectTarget = rect;
        target.SetRectTarget(rect);
    }

    /// <inheritdoc cref="ChaseCamera.ShiftTo"/>
    public void ShiftTo()
    {
        Initialize();
        chaseCamera.ShiftTo();
    }

    protected override void Initialized()
    {
        base.Initialized();
        target = Get<UiRectCameraTarget>() ?? instantiator.AddComponent<UiRectCameraTarget>(Object);
        target.SetRectTarget(rectTarget);
        chaseCamera = Get<ChaseCamera>() ?? instantiator.AddComponent<ChaseCamera>(Object);
    }
}
