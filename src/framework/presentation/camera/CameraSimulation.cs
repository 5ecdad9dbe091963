using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.CameraTools;

/// <summary>
/// One layer of a camera: eases towards the target of its most important request, on top of what the layers below do. Its owner drives it.
/// </summary>
public sealed class CameraSimulation : Component
{
    readonly PositionSpringDamper FocalPosition = new();
    readonly NumberSpringDamper Zoom = new();
    readonly NumberSpringDamper Rotate = new();
    readonly NumberSpringDamper OrthoSize = new();
    Quaternion RotationOffset = Quaternion.Identity;

    /// <summary>What lay below in the last frame; null before the first one.</summary>
    CameraSimulationBasis? PreviousBasis;

    public Vector3 SimFocalPosition => FocalPosition.Current;
    public float SimZoom => Zoom.Current;
    public Quaternion SimRotation => RotationOffset;
    public float SimOrthoSize => OrthoSize.Current;

    public ICameraTargetInfoSource? CurrentTargetInfoSource
    {
        get
        {
            CalculateActiveHandleProperties(out var source, out _);
            return source;
        }
    }

    /// <summary>What this layer adds now.</summary>
    public CameraSimulationBasis Current =>
        new() { FocalPosition = SimFocalPosition, Zoom = SimZoom, Rotation = SimRotation, OrthoSize = SimOrthoSize };

    /// <summary>The caller sets priority, target and configuration, and finishes the handle when done.</summary>
    public CameraOverrideHandle RequestOverride() => Object.Add<CameraOverrideHandle>();

    /// <summary>One frame. The deltas are what layers hand up for the next one to take on.</summary>
    public void Simulate(
        in CameraSimulationBasis basis, Camera cam, float deltaTime, float unscaledDeltaTime,
        in CameraSimulationBasis previousLayerDelta, out CameraSimulationBasis subsequentLayerDelta)
    {
        CalculateActiveHandleProperties(out var source, out var config);
        var target = CalculateTargets(cam, basis, source?.TargetInfo);
        if (config is { AdjustToPreviousLayers: true } && PreviousBasis is { } below)
        {
            below.Subtract(basis);
            Offset(below);
        }
        else Offset(previousLayerDelta);
        PreviousBasis = basis;

        var before = Current;
        MoveTo(target, config, config is { IgnoreTimeScaling: true } ? unscaledDeltaTime : deltaTime);
        subsequentLayerDelta = CameraSimulationBasis.Default;
        if (config is not { ShiftBeneathSubsequentLayers: true }) return;
        subsequentLayerDelta = before;
        subsequentLayerDelta.Subtract(Current);
    }

    /// <summary>What this layer has to add to reach a target, or that of its active request; without any it stays as it is.</summary>
    public CameraSimulationBasis CalculateTargets(Camera cam, in CameraSimulationBasis basis, CameraTargetInfo? info)
    {
        if ((info ?? CurrentTargetInfoSource?.TargetInfo) is not { } wanted) return Current;
        var heading = CameraHeading.FromTargetInfo(cam, wanted);
        var result = new CameraSimulationBasis
        {
            FocalPosition = wanted.CapturePosition,
            Zoom = Vector3.Distance(wanted.CapturePosition, heading.CameraPosition),
            Rotation = Angles.FromEuler(heading.CameraEulers),
            OrthoSize = CameraUtility.CalculateOrthographicSize(wanted, cam.Aspect),
        };
        if (!wanted.IsAdditive) result.Subtract(basis);
        return result;
    }

    public void JumpTo(Camera cam, in CameraSimulationBasis basis, CameraTargetInfo info) => JumpTo(out _, cam, basis, info);

    /// <inheritdoc cref="JumpTo(out CameraSimulationBasis, Camera, in CameraSimulationBasis, ICameraTargetInfoSource)"/>
    public void JumpTo(Camera cam, in CameraSimulationBasis basis, ICameraTargetInfoSource? source = null) =>
        JumpTo(out _, cam, basis, source);

    /// <summary>Without a source it jumps to the target of the active request.</summary>
    public void JumpTo(out CameraSimulationBasis delta, Camera cam, in CameraSimulationBasis basis, ICameraTargetInfoSource? source = null) =>
        JumpTo(out delta, cam, basis, source?.TargetInfo);

    public void JumpTo(out CameraSimulationBasis delta, Camera cam, in CameraSimulationBasis basis, CameraTargetInfo? info)
    {
        JumpTo(out delta, CalculateTargets(cam, basis, info));
        SetPreviousBasis(basis);
    }

    /// <summary>Is there at once and at rest; <paramref name="delta"/> is the way it went.</summary>
    public void JumpTo(out CameraSimulationBasis delta, in CameraSimulationBasis target)
    {
        (FocalPosition.Velocity, Zoom.Velocity, Rotate.Velocity, OrthoSize.Velocity) = (Vector3.Zero, 0, 0, 0);
        Rotate.Current = 0;
        var before = Current;
        Set(target);
        delta = target;
        delta.Subtract(before);
    }

    /// <summary>Takes on a movement of the layers below, at any speed that it has.</summary>
    public void Offset(in CameraSimulationBasis byAmount) => Set(new()
    {
        FocalPosition = SimFocalPosition + byAmount.FocalPosition,
        Zoom = SimZoom + byAmount.Zoom,
        Rotation = byAmount.Rotation * SimRotation,
        OrthoSize = SimOrthoSize + byAmount.OrthoSize,
    });

    /// <summary>The layers below have jumped, and this one has taken it into account.</summary>
    internal void SetPreviousBasis(in CameraSimulationBasis basis) => PreviousBasis = basis;

    void Set(in CameraSimulationBasis values)
    {
        FocalPosition.Current = values.FocalPosition;
        Zoom.Current = values.Zoom;
        RotationOffset = Quaternion.Normalize(values.Rotation);
        OrthoSize.Current = values.OrthoSize;
    }

    void MoveTo(in CameraSimulationBasis target, ICameraConfig? config, float deltaTime)
    {
        var zoom = config?.Zoom ?? CameraConfigDimension.Zero;
        Advance(FocalPosition, target.FocalPosition, config?.Move ?? CameraConfigDimension.Zero, deltaTime);
        Advance(Zoom, target.Zoom, zoom, deltaTime);
        Advance(OrthoSize, target.OrthoSize, zoom, deltaTime);

        float angle = Angles.Between(target.Rotation, RotationOffset);
        Rotate.Current = angle;
        float rest = Advance(Rotate, 0, config?.Rotate ?? CameraConfigDimension.Zero, deltaTime);
        if (angle > 0) RotationOffset = Quaternion.Normalize(Quaternion.Slerp(RotationOffset, target.Rotation, 1 - rest / angle));
    }

    static T Advance<T>(SmoothDamper<T> damper, T target, ICameraConfigDimension dimension, float deltaTime) where T : struct
    {
        damper.SetFromCameraDimension(dimension);
        damper.Target = target;
        return damper.Update(deltaTime);
    }

    /// <summary>Of equally important handles the newest counts.</summary>
    void CalculateActiveHandleProperties(out ICameraTargetInfoSource? source, out ICameraConfig? config)
    {
        (source, config) = (null, null);
        float sourcePriority = float.NegativeInfinity, configPriority = float.NegativeInfinity;
        var components = Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not CameraOverrideHandle { IsFinished: false } handle || !handle.IsAlive()) continue;
            if (handle.Priority >= sourcePriority && handle.Target.IsAlive()) (source, sourcePriority) = (handle.Target, handle.Priority);
            if (handle.Priority >= configPriority && handle.Config.IsAlive()) (config, configPriority) = (handle.Config, handle.Priority);
        }
    }
}
