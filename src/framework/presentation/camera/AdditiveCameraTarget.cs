/*
 * Feeds a subclass's offset into a camera layer through a chase camera that takes this component
 * as both its configuration and its target. Initialisation creates that chase camera switched off,
 * and enabling or deactivating the component then switches it.
 */
namespace Kestra.Vantrel.CameraTools;

/// <summary>Adds an offset to the main camera's position, whatever the camera looks at. It uses a layer above the normal targets.</summary>
public abstract class AdditiveCameraTarget : VantrelInitializableBehaviour, IChaseCameraConfig, ICameraTargetInfoSource
{
    [Inject] readonly ICameraHandlerSource camSource = null!;
    [Inject] readonly ChaseCamera.Factory factory = null!;

    ChaseCamera Chase = null!;

    public ICameraConfig HandleConfig { get; set; } = new CameraConfig();
    [Authored] public int OffsetLayer { get; set; }
    [Authored] public float Priority { get; set; }

    /// <summary>
    /// Built anew on each read, so it carries the latest offset. Being additive, it isn't reduced
    /// by the layers below, and CameraHandler.CurrentTargetInfo skips it on numbered layers.
    /// </summary>
    public CameraTargetInfo TargetInfo => new(CurrentOffset, CaptureEulers: default, CaptureAspect: 0, CaptureDiagonal: 0, IsAdditive: true);

    ICameraTargetInfoSource IChaseCameraConfig.Target => this;
    bool IChaseCameraConfig.JumpToOnStart => false;
    int? IChaseCameraConfig.OffsetLayer => OffsetLayer;

    protected abstract Vector3 CurrentOffset { get; }

    protected override void Initialized()
    {
        base.Initialized();
        Chase = factory.Create(Object, this, camSource);
        Chase.Enabled = false;
    }

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        Chase.Enabled = true;
    }

    protected override void Deactivated()
    {
        // Chase is null until Initialized has run, so an earlier deactivation would throw without
        // this check.
        if (IsInitialized) Chase.Enabled = false;
    }
}
