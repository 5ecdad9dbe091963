namespace Kestra.Vantrel.CameraTools;

/// <summary>What a <see cref="ChaseCamera"/> follows, and how.</summary>
public interface IChaseCameraConfig
{
    /// <summary>How the camera moves to the target.</summary>
    ICameraConfig HandleConfig { get; }
    ICameraTargetInfoSource Target { get; }

    /// <summary>Whether the camera jumps to the target at the start instead of moving there.</summary>
    bool JumpToOnStart { get; }

    /// <summary>Of several requests to the same layer, the one with the highest priority applies.</summary>
    float Priority { get; }

    /// <summary>Null for the base layer.</summary>
    int? OffsetLayer { get; }
}

/// <summary>Makes a camera follow a target while this component is enabled. For this, it holds a request to the camera and updates it every frame.</summary>
public sealed class ChaseCamera : VantrelInitializableBehaviour
{
    [Inject] readonly IChaseCameraConfig Config = null!;
    [Inject] readonly ICameraHandlerSource CameraHandlerSource = null!;

    CameraOverrideHandle? CameraOverride;
    bool started;

    public sealed class Factory(Instantiator instantiator)
    {
        public ChaseCamera Create(SceneObject parent, IChaseCameraConfig config, ICameraHandlerSource source) =>
            instantiator.AddComponent<ChaseCamera>(parent, config, source);
    }

    /// <summary>Moves the layer to the target at once. The next layer above compensates for this, so that the picture doesn't jump.</summary>
    public void ShiftTo() => CameraHandlerSource.CameraHandler?.ShiftTo(Config.Target.TargetInfo, Config.OffsetLayer);

    protected override void InitializedThenEnabled() => Reconfigure();

    protected override void Frame() => Reconfigure();

    protected override void Deactivated()
    {
        if (CameraOverride.IsAlive()) FinishRequest(CameraOverride);
        CameraOverride = null;
    }

    static void FinishRequest(CameraOverrideHandle handle)
    {
        handle.Finish();
        // Otherwise, an additive offset would remain although nothing requests it any more.
        if (handle.Target is { TargetInfo.IsAdditive: true } && handle.Get<CameraSimulation>() is { CurrentTargetInfoSource: null } layer)
            layer.JumpTo(out _, CameraSimulationBasis.Default);
    }

    void Reconfigure()
    {
        if (!CameraOverride.IsAlive())
            CameraOverride = CameraHandlerSource.CameraHandler is { } handler ? Request(handler) : null;
        if (CameraOverride == null) return;
        (CameraOverride.Priority, CameraOverride.Config, CameraOverride.Target) = (Config.Priority, Config.HandleConfig, Config.Target);
        if (started) return;
        started = true;
        if (Config.JumpToOnStart) CameraHandlerSource.CameraHandler?.JumpTo(Config.Target.TargetInfo, Config.OffsetLayer);
    }

    CameraOverrideHandle Request(CameraHandler handler) =>
        Config.OffsetLayer is { } layer ? handler.RequestOffsetOverride(layer) : handler.RequestOverride();
}
