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

    /// <summary>The numbered layer of the <see cref="CameraHandler"/> that is moved. The camera's position is the sum of its layers.</summary>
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

    /// <summary>Moves the layer to the target at once. The next layer above compensates for this, so that the picture doesn't jump.</summary>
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
