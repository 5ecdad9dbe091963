namespace Kestra.Vantrel.CameraTools;

/// <summary>
/// Moves the camera on the same object. No other code may do so: to control the camera, request an override on the base layer or on a numbered
/// layer above it, and finish it when done. A target on a higher layer replaces those below, unless it is additive, like a shake.
/// </summary>
[CallbackOrder(Late = 300)] // After the components that move the targets, and before those that depend on the camera's position.
public sealed class CameraHandler : VantrelInitializableBehaviour
{
    const float MatchingDistance = .05f, MatchingAngle = .1f;
    const int BaseLayerIndex = -1;

    readonly SortedList<int, CameraSimulation> OffsetOverrideLayers = [];
    CameraSimulation? baseSimulation;

    [InjectOptional] readonly ICameraOffsetLayerDefaults? OffsetLayerDefaults;

    /// <summary>Raised when the camera has been moved for the current frame.</summary>
    public event Action? OnCameraFinishedUpdate;

    public CameraSimulation BaseSimulation => baseSimulation ??= Object.Add<CameraSimulation>();

    /// <summary>The distance between the camera and its target position, as of the last update.</summary>
    public float DistanceToTarget { get; private set; }

    /// <summary>In degrees.</summary>
    public float AngleToTarget { get; private set; }

    /// <summary>Whether the camera had arrived at its target, as of the last update.</summary>
    public bool MatchingTargetPosition { get; private set; }

    /// <summary>The same as <see cref="MatchingTargetPosition"/>, but also initialises the handler if necessary.</summary>
    public bool CameraPositionMatchesTarget
    {
        get
        {
            Initialize();
            return MatchingTargetPosition;
        }
    }

    /// <summary>
    /// The source that decides where the camera looks: the target of the highest layer that has one. Additive targets, such as a shake, are
    /// ignored. Null if there is no target.
    /// </summary>
    public ICameraTargetInfoSource? CurrentTargetInfo
    {
        get
        {
            for (int i = OffsetOverrideLayers.Count - 1; i >= 0; i--)
                if (OffsetOverrideLayers.GetValueAtIndex(i).CurrentTargetInfoSource is { TargetInfo.IsAdditive: false } source) return source;
            return BaseSimulation.CurrentTargetInfoSource;
        }
    }

    public CameraHeading CurrentHeading => new(Transform.Position, Transform.EulerAngles);

    Camera Camera => Get<Camera>() ?? throw new InvalidOperationException($"{this} needs a Camera on the same object");

    public CameraOverrideHandle RequestOverride()
    {
        Initialize();
        return BaseSimulation.RequestOverride();
    }

    public CameraOverrideHandle RequestOffsetOverride(int layer)
    {
        Initialize();
        return GetOffsetLayer(layer).RequestOverride();
    }

    /// <summary>Returns a layer, which is created when it is first requested and never removed.</summary>
    public CameraSimulation GetOffsetLayer(int layer)
    {
        if (OffsetOverrideLayers.TryGetValue(layer, out var existing)) return existing;
        var simulation = Object.CreateChild($"Layer {layer}").Add<CameraSimulation>();
        OffsetOverrideLayers.Add(layer, simulation);
        var config = OffsetLayerDefaults?.DefaultConfigForOffsetLayer(layer);
        var target = OffsetLayerDefaults?.DefaultTargetForOffsetLayer(layer);
        if (config == null && target == null) return simulation;
        var handle = simulation.RequestOverride();
        (handle.Priority, handle.Config, handle.Target) = (int.MinValue, config, target);
        return simulation;
    }

    public bool CameraIsCloseEnough(float allowableDistance, float allowableAngle)
    {
        Initialize();
        return allowableDistance >= DistanceToTarget && allowableAngle >= AngleToTarget;
    }

    public void JumpToDestination() => JumpTo();

    /// <summary>
    /// Moves every layer to its target at once. If a target is given, it applies to the numbered layer, or to the base layer if no number is
    /// given.
    /// </summary>
    public void JumpTo(CameraTargetInfo? info = null, int? layer = null)
    {
        Initialize();
        var camera = Camera;
        var basis = CameraSimulationBasis.Default;
        BaseSimulation.JumpTo(out _, camera, basis, layer == null ? info : null);
        basis.ApplyOffset(BaseSimulation);
        for (int i = 0; i < OffsetOverrideLayers.Count; i++)
        {
            var simulation = OffsetOverrideLayers.GetValueAtIndex(i);
            simulation.JumpTo(out _, camera, basis, layer == OffsetOverrideLayers.GetKeyAtIndex(i) ? info : null);
            basis.ApplyOffset(simulation);
        }
        UpdatePositionAndRotation(deltaTime: 0, unscaledDeltaTime: 0);
    }

    public void ShiftTo(CameraTargetInfo info, int? layer = null) => Shift(info, layer);
    public void ShiftToDestination(int? layer = null) => Shift(info: null, layer);

    /// <summary>
    /// Moves one layer to its target at once. The next layer above compensates for this and then eases back, so that the picture doesn't jump.
    /// If there is no layer above, it does jump. The lowest numbered layer is never shifted.
    /// </summary>
    public void Shift(CameraTargetInfo? info = null, int? layer = null)
    {
        Initialize();
        int index = layer is { } number ? OffsetOverrideLayers.IndexOfKey(number) : BaseLayerIndex;
        if (layer == null || index >= 1) Shift(info, index);
        UpdatePositionAndRotation(deltaTime: 0, unscaledDeltaTime: 0);
    }

    /// <summary>Updates all layers from the base upwards, and then moves the camera.</summary>
    public void UpdatePositionAndRotation(float deltaTime, float unscaledDeltaTime)
    {
        var camera = Camera;
        var basis = CameraSimulationBasis.Default;
        // The movement that a layer passes up, if it is configured to do so, for the next one to compensate for.
        var delta = CameraSimulationBasis.Default;
        for (int i = BaseLayerIndex; i < OffsetOverrideLayers.Count; i++)
        {
            var simulation = LayerAt(i);
            simulation.Simulate(basis, camera, deltaTime, unscaledDeltaTime, delta, out var nextDelta);
            delta = nextDelta;
            basis.ApplyOffset(simulation);
        }
        Transform.Rotation = basis.Rotation;
        Transform.Position = basis.FocalPosition + Vector3.Transform(new(0, 0, -basis.Zoom), basis.Rotation);
        // The size is 0 until there is a target, and nothing would be visible with it.
        if (basis.OrthoSize > 0) camera.OrthographicSize = basis.OrthoSize;
        CheckArrival(camera);
    }

    protected override void Created() => _ = BaseSimulation;

    protected override void Initialized()
    {
        base.Initialized();
        foreach (int layer in OffsetLayerDefaults?.DefaultOffsetLayers ?? []) GetOffsetLayer(layer);
    }

    protected override void LateFrame()
    {
        UpdatePositionAndRotation(World.Time.Delta, World.Time.UnscaledDelta);
        OnCameraFinishedUpdate?.Invoke();
    }

    CameraSimulation LayerAt(int index) => index == BaseLayerIndex ? BaseSimulation : OffsetOverrideLayers.GetValueAtIndex(index);

    void Shift(CameraTargetInfo? info, int index)
    {
        var basis = CameraSimulationBasis.Default;
        for (int i = BaseLayerIndex; i < index; i++) basis.ApplyOffset(LayerAt(i));
        LayerAt(index).JumpTo(out var delta, Camera, basis, info);
        if (index + 1 >= OffsetOverrideLayers.Count) return;
        delta.Reverse();
        basis.ApplyOffset(LayerAt(index));
        LayerAt(index + 1).Offset(delta);
        // Otherwise, a layer that is configured to adjust to all layers below would compensate for the jump a second time.
        LayerAt(index + 1).SetPreviousBasis(basis);
    }

    void CheckArrival(Camera camera)
    {
        // Without a target, the distance to the origin is measured.
        var heading = CurrentTargetInfo is { } source ? CameraHeading.FromTargetInfo(camera, source.TargetInfo) : default;
        DistanceToTarget = Vector3.Distance(Transform.Position, heading.CameraPosition);
        AngleToTarget = Angles.Between(Transform.Rotation, Angles.FromEuler(heading.CameraEulers));
        MatchingTargetPosition = DistanceToTarget < MatchingDistance && AngleToTarget < MatchingAngle;
    }
}
