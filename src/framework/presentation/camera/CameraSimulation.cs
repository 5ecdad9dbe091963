using Kestra.Vantrel.Util;

namespace Kestra.Vantrel.CameraTools;

/// <summary>
/// A layer of a camera. It eases towards the target of its request with the highest priority, relative to the layers below.
/// <see cref="CameraHandler"/> updates it.
/// </summary>
public sealed class CameraSimulation : Component
{
    readonly PositionSpringDamper FocalPosition = new();
    readonly NumberSpringDamper Zoom = new();

    /// <summary>The angle between the current rotation and the target's, in degrees. It eases towards 0.</summary>
    readonly NumberSpringDamper Rotate = new();
    readonly NumberSpringDamper OrthoSize = new();
    Quaternion RotationOffset = Quaternion.Identity;

    /// <summary>The sum of the layers below in the last frame. Null before the first frame.</summary>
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

    /// <summary>The values that this layer currently adds.</summary>
    public CameraSimulationBasis Current =>
        new() { FocalPosition = SimFocalPosition, Zoom = SimZoom, Rotation = SimRotation, OrthoSize = SimOrthoSize };

    /// <summary>Creates a request. The caller sets its priority, target and configuration, and finishes it when done.</summary>
    public CameraOverrideHandle RequestOverride() => Object.Add<CameraOverrideHandle>();

    /// <summary>Updates the layer for one frame.</summary>
    /// <param name="previousLayerDelta">
    /// What the next layer below has passed up. It is added to this layer's values, unless the configuration makes this layer compensate for all
    /// layers below by itself.
    /// </param>
    /// <param name="subsequentLayerDelta">
    /// The reverse of this layer's movement (old minus new values), with which the next layer above compensates for it. Zero unless the
    /// configuration asks for this.
    /// </param>
    public void Simulate(
        in CameraSimulationBasis basis, Camera cam, float deltaTime, float unscaledDeltaTime,
        in CameraSimulationBasis previousLayerDelta, out CameraSimulationBasis subsequentLayerDelta)
    {
        CalculateActiveHandleProperties(out var source, out var config);
        var target = CalculateTargets(cam, basis, source?.TargetInfo);
        if (config is { AdjustToPreviousLayers: true } && PreviousBasis is { } compensation)
        {
            compensation.Subtract(basis);
            Offset(compensation);
        }
        else Offset(previousLayerDelta);
        PreviousBasis = basis;

        var oldValues = Current;
        MoveTo(target, config, config is { IgnoreTimeScaling: true } ? unscaledDeltaTime : deltaTime);
        subsequentLayerDelta = CameraSimulationBasis.Default;
        if (config is not { ShiftBeneathSubsequentLayers: true }) return;
        subsequentLayerDelta = oldValues;
        subsequentLayerDelta.Subtract(Current);
    }

    /// <summary>
    /// Returns the values that this layer must add to reach the given target, or else that of its active request. Without any target, they don't
    /// change.
    /// </summary>
    public CameraSimulationBasis CalculateTargets(Camera cam, in CameraSimulationBasis basis, CameraTargetInfo? info)
    {
        if ((info ?? CurrentTargetInfoSource?.TargetInfo) is not { } targetInfo) return Current;
        var heading = CameraHeading.FromTargetInfo(cam, targetInfo);
        var result = new CameraSimulationBasis
        {
            FocalPosition = targetInfo.CapturePosition,
            Zoom = Vector3.Distance(targetInfo.CapturePosition, heading.CameraPosition),
            Rotation = Angles.FromEuler(heading.CameraEulers),
            OrthoSize = CameraUtility.CalculateOrthographicSize(targetInfo, cam.Aspect),
        };
        if (!targetInfo.IsAdditive) result.Subtract(basis);
        return result;
    }

    public void JumpTo(Camera cam, in CameraSimulationBasis basis, CameraTargetInfo info) => JumpTo(out _, cam, basis, info);

    /// <inheritdoc cref="JumpTo(out CameraSimulationBasis, Camera, in CameraSimulationBasis, ICameraTargetInfoSource)"/>
    public void JumpTo(Camera cam, in CameraSimulationBasis basis, ICameraTargetInfoSource? source = null) =>
        JumpTo(out _, cam, basis, source);

    /// <summary>If the source is null, the layer jumps to the target of its active request.</summary>
    public void JumpTo(out CameraSimulationBasis delta, Camera cam, in CameraSimulationBasis basis, ICameraTargetInfoSource? source = null) =>
        JumpTo(out delta, cam, basis, source?.TargetInfo);

    public void JumpTo(out CameraSimulationBasis delta, Camera cam, in CameraSimulationBasis basis, CameraTargetInfo? info)
    {
        JumpTo(out delta, CalculateTargets(cam, basis, info));
        SetPreviousBasis(basis);
    }

    /// <summary>Moves to the target at once and resets the velocity. <paramref name="delta"/> is the movement (new minus old values).</summary>
    public void JumpTo(out CameraSimulationBasis delta, in CameraSimulationBasis target)
    {
        (FocalPosition.Velocity, Zoom.Velocity, Rotate.Velocity, OrthoSize.Velocity) = (Vector3.Zero, 0, 0, 0);
        Rotate.Current = 0;
        var oldValues = Current;
        Set(target);
        delta = target;
        delta.Subtract(oldValues);
    }

    /// <summary>Adds an offset that compensates for a movement of the layers below, and keeps the current velocity.</summary>
    public void Offset(in CameraSimulationBasis byAmount) => Set(new()
    {
        FocalPosition = SimFocalPosition + byAmount.FocalPosition,
        Zoom = SimZoom + byAmount.Zoom,
        Rotation = byAmount.Rotation * SimRotation,
        OrthoSize = SimOrthoSize + byAmount.OrthoSize,
    });

    /// <summary>Stores the new values of the layers below after they have jumped and this layer has been adjusted.</summary>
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
        float remainingAngle = Advance(Rotate, 0, config?.Rotate ?? CameraConfigDimension.Zero, deltaTime);
        if (angle > 0) RotationOffset = Quaternion.Normalize(Quaternion.Slerp(RotationOffset, target.Rotation, 1 - remainingAngle / angle));
    }

    static T Advance<T>(SmoothDamper<T> damper, T target, ICameraConfigDimension dimension, float deltaTime) where T : struct
    {
        damper.SetFromCameraDimension(dimension);
        damper.Target = target;
        return damper.Update(deltaTime);
    }

    /// <summary>Among handles with equal priority, the newest one applies.</summary>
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
