using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>
/// Has the two aliens of a bout circle in the bowl, opposite each other. Places are ways across the bowl: the left side begins at its one
/// lip, the right side at the other.
/// </summary>
[CallbackOrder(Late = 10)]
public sealed partial class TorkBattleLine : Component, ILeftTorkParent, IRightTorkParent, IBoutViewLifetimeListener
{
    /// <summary>Closer than this, two places are one.</summary>
    const float Near = .0001f, NearSquared = .01f;

    /// <summary>The part of the way at each lip into which an alien is only pushed, and ever harder.</summary>
    const float Lip = .075f;

    [Authored] public Transform? LeftTorkContainer, RightTorkContainer;

    /// <summary>Kept between the two.</summary>
    [Authored] public Transform? TorkMidpointContainer;

    /// <summary>Half of what the aliens keep between each other.</summary>
    [Authored] public float TorkRadius = 5;

    // The shape of the bowl; it counts once, when the line is first used.
    [Authored] public float EllipseWidth = 40, EllipseHeight = 40, ArcDegrees = 45;
    [Authored] public Vector2 EllipseOffset = new(0, 20);

    /// <summary>Degrees a second: of the aliens on their way, and of the way itself.</summary>
    [Authored] public float RotationalVelocityDegrees = 90, RotationalOffsetVelocityDegrees = 2;

    /// <summary>So far the aliens go to each side before they turn back; 0: they go round and round.</summary>
    [Authored] public float LargestSwingDegrees;

    [Inject] readonly StadiumFloor floor = null!;

    IBoutViewInfo? currentInfo;
    IDestructibleLens? leftGroundLens, rightGroundLens;
    BowlProfile? profile;
    float masterDegrees, offsetDegrees;

    public Configuration LeftConfiguration { get; } = new();
    public Configuration RightConfiguration { get; } = new();

    /// <summary>Null while no bout is shown.</summary>
    public TorkAnimationRig? LeftTorkRig => currentInfo?.LeftTork;
    public TorkAnimationRig? RightTorkRig => currentInfo?.RightTork;

    Transform ILeftTorkParent.LeftTorkContainer => LeftTorkContainer!;
    Transform IRightTorkParent.RightTorkContainer => RightTorkContainer!;

    BowlProfile Profile => profile ??= new(EllipseWidth, EllipseHeight, ArcDegrees, EllipseOffset);
    float ArcLengthMin => Profile.Length * Lip;
    float ArcLengthMax => Profile.Length * (1 - Lip);

    public void BoutViewActivating(IBoutViewInfo info)
    {
        currentInfo = info;
        RunUpdate(0);
    }

    public void BoutViewDeactivated(IBoutViewInfo info)
    {
        currentInfo = null;
        LensUtilities.FlushLens(ref leftGroundLens);
        LensUtilities.FlushLens(ref rightGroundLens);
    }

    public void RunUpdate(float deltaTime)
    {
        masterDegrees += RotationalVelocityDegrees * deltaTime;
        offsetDegrees += RotationalOffsetVelocityDegrees * deltaTime;
        var (leftAt, rightAt) = Positions();
        float left = ClampArcDistance(leftAt - LeftConfiguration.Offset), right = ClampArcDistance(rightAt + RightConfiguration.Offset);
        PreventPassing(ref left, ref right);
        PositionTork(left - TorkRadius, LeftConfiguration, LeftTorkContainer, LeftTorkRig, ref leftGroundLens);
        PositionTork(right + TorkRadius, RightConfiguration, RightTorkContainer, RightTorkRig, ref rightGroundLens);
        if (TorkMidpointContainer.IsAlive()) PositionMidpoint(TorkMidpointContainer, ClampArcDistance(leftAt), ClampArcDistance(rightAt));
    }

    /// <summary>A place beside the middle between the aliens. False: it is in the air.</summary>
    public bool CalculatePositionByMidpointOffset(float offset, out Vector3 position, out Quaternion rotation)
    {
        var (leftAt, rightAt) = Positions();
        var (left, right, facing) = PlacesOf(ClampArcDistance(leftAt), ClampArcDistance(rightAt));
        var across = Across(left, right, facing);
        var aside = Vector3.DistanceSquared(left, right) < NearSquared ? new(facing.Z, 0, -facing.X) : across;
        return Align((left + right) / 2 + Normalized(aside) * offset, across, out position, out rotation);
    }

    /// <summary>A place between the usual ones of the aliens: 0 is the left, 1 the right. False: it is in the air.</summary>
    public bool CalculatePositionByNormalizedDistance(float dist, out Vector3 position, out Quaternion rotation)
    {
        var (leftBase, rightBase) = Bases();
        var (left, right, facing) = PlacesOf(ClampArcDistance(leftBase), ClampArcDistance(rightBase));
        return Align(Vector3.Lerp(left, right, Math.Clamp(dist, 0, 1)), Across(left, right, facing), out position, out rotation);
    }

    protected override void Activated() => masterDegrees = offsetDegrees = 0;
    protected override void LateFrame() => RunUpdate(World.Time.Delta);

    (float Left, float Right) Bases() => (
        float.Lerp(ArcLengthMax, ArcLengthMin, Math.Clamp(LeftConfiguration.ArcLengthScale.MultiplyLensValues(), 0, 1)),
        float.Lerp(ArcLengthMin, ArcLengthMax, Math.Clamp(RightConfiguration.ArcLengthScale.MultiplyLensValues(), 0, 1)));

    (float Left, float Right) Positions()
    {
        var (left, right) = Bases();
        return (float.Lerp(right, left, LeftConfiguration.MultiplyManager.MultiplyLensValues()),
            float.Lerp(left, right, RightConfiguration.MultiplyManager.MultiplyLensValues()));
    }

    /// <summary>Aliens that would pass each other meet.</summary>
    static void PreventPassing(ref float left, ref float right)
    {
        if (left - right > -Near) left = right = (left + right) / 2;
    }

    float ClampArcDistance(float way)
    {
        if (way < ArcLengthMin) return MathF.Max(0, ArcLengthMin - MathF.Log(ArcLengthMin - way + 1));
        return way > ArcLengthMax ? MathF.Min(Profile.Length, ArcLengthMax + MathF.Log(way - ArcLengthMax + 1)) : way;
    }

    /// <summary>Seen from the line itself, in the plane; the bowl gives the height.</summary>
    (Vector3 Position, Vector3 Facing) RotateArcPosition(float way, in TorkEllipticalPath path)
    {
        float middle = Profile.Length / 2, aside = way - middle;
        float ahead = path.DistanceAlongPathDegrees + Swing(path.VelocityScaleDegrees * masterDegrees);
        var direction = OnEllipse(new(aside, 0, 0), ahead, path);
        return (Normalized(direction) * Profile.GetOffsetAt(middle + direction.Length()), OnEllipse(Vector3.UnitZ, ahead, path));
    }

    float Swing(float degrees) => LargestSwingDegrees > 0 ? LargestSwingDegrees * MathF.Sin(degrees / LargestSwingDegrees) : degrees;

    static Vector3 OnEllipse(Vector3 point, float ahead, in TorkEllipticalPath path)
    {
        var turned = Turn(point, ahead);
        turned.Z *= path.EllipseScale;
        return Turn(turned, path.OffsetDegrees);
    }

    static Vector3 Turn(Vector3 point, float degrees) => Vector3.Transform(point, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180));

    void PositionTork(float way, Configuration configuration, Transform? container, TorkAnimationRig? rig, ref IDestructibleLens? groundLens)
    {
        var (place, facing) = RotateArcPosition(way, configuration.ComputeEllipticalPath(offsetDegrees));
        bool isOnGround = Align(place, facing, out var position, out var rotation);
        if (isOnGround && rig.IsAlive()) groundLens ??= rig.CreateGroundTrailLens();
        else LensUtilities.FlushLens(ref groundLens);
        if (container.IsAlive()) (container.Position, container.Rotation) = (position, rotation * configuration.Tilt);
    }

    void PositionMidpoint(Transform container, float leftWay, float rightWay)
    {
        PreventPassing(ref leftWay, ref rightWay);
        var (left, right, facing) = PlacesOf(leftWay, rightWay);
        Align((left + right) / 2, Across(left, right, facing), out var position, out var rotation);
        (container.Position, container.Rotation) = (position, rotation);
    }

    (Vector3 Left, Vector3 Right, Vector3 LeftFacing) PlacesOf(float leftWay, float rightWay)
    {
        var (left, facing) = RotateArcPosition(leftWay, LeftConfiguration.ComputeEllipticalPath(offsetDegrees));
        return (left, RotateArcPosition(rightWay, RightConfiguration.ComputeEllipticalPath(offsetDegrees)).Position, facing);
    }

    bool Align(Vector3 place, Vector3 facing, out Vector3 position, out Quaternion rotation) =>
        floor.TryAlignToSurface(Transform.ToWorld(place), Angles.LookAlong(facing), out position, out rotation);

    static Vector3 Across(Vector3 left, Vector3 right, Vector3 leftFacing)
    {
        var way = right - left;
        return way.LengthSquared() < NearSquared ? leftFacing : new(-way.Z, 0, way.X);
    }

    static Vector3 Normalized(Vector3 direction) => direction == Vector3.Zero ? direction : Vector3.Normalize(direction);
}
