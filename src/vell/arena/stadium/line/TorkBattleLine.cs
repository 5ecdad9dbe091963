using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>
/// Lets the two aliens of a bout circle in the bowl, opposite each other.
/// Positions are lengths along the way across the bowl: the left side begins at one lip, the right side at the other.
/// </summary>
[CallbackOrder(Late = 10)]
public sealed partial class TorkBattleLine : Component, ILeftTorkParent, IRightTorkParent, IBoutViewLifetimeListener
{
    /// <summary>Positions on the way across the bowl that differ by less count as the same.</summary>
    const float LengthTolerance = .0001f;

    /// <summary>Points of the bowl count as the same if the square of their distance is smaller.</summary>
    const float SquaredDistanceTolerance = .01f;

    /// <summary>The part of the way at each lip into which an alien can only be pushed, against a growing resistance.</summary>
    const float LipFraction = .075f;

    [Authored] public Transform? LeftTorkContainer, RightTorkContainer;

    /// <summary>Kept midway between the two aliens.</summary>
    [Authored] public Transform? TorkMidpointContainer;

    /// <summary>Half of the distance that the aliens keep between each other.</summary>
    [Authored] public float TorkRadius = 5;

    // The shape of the bowl. It is read only once, when the line is first used.
    [Authored] public float EllipseWidth = 40, EllipseHeight = 40, ArcDegrees = 45;
    [Authored] public Vector2 EllipseOffset = new(0, 20);

    /// <summary>In degrees per second: how fast the aliens move on their path, and how fast the path itself turns.</summary>
    [Authored] public float RotationalVelocityDegrees = 90, RotationalOffsetVelocityDegrees = 2;

    /// <summary>How many degrees the aliens go to each side before they turn back. With 0 they go round and round.</summary>
    [Authored] public float LargestSwingDegrees;

    [Inject] readonly StadiumFloor floor = null!;

    IBoutViewInfo? currentInfo;
    IDestructibleLens? leftGroundLens, rightGroundLens;
    BowlProfile? profile;

    /// <summary>How far the aliens have moved on their path, and how far the path itself has turned.</summary>
    float masterDegrees, offsetDegrees;

    public Configuration LeftConfiguration { get; } = new();
    public Configuration RightConfiguration { get; } = new();

    /// <summary>Null while no bout is shown.</summary>
    public TorkAnimationRig? LeftTorkRig => currentInfo?.LeftTork;
    public TorkAnimationRig? RightTorkRig => currentInfo?.RightTork;

    Transform ILeftTorkParent.LeftTorkContainer => LeftTorkContainer!;
    Transform IRightTorkParent.RightTorkContainer => RightTorkContainer!;

    BowlProfile Profile => profile ??= new(EllipseWidth, EllipseHeight, ArcDegrees, EllipseOffset);
    float ArcLengthMin => Profile.Length * LipFraction;
    float ArcLengthMax => Profile.Length * (1 - LipFraction);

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
        var (leftLength, rightLength) = GetPositions();
        float left = ClampArcDistance(leftLength - LeftConfiguration.Offset), right = ClampArcDistance(rightLength + RightConfiguration.Offset);
        PreventPassing(ref left, ref right);
        PositionTork(left - TorkRadius, LeftConfiguration, LeftTorkContainer, LeftTorkRig, ref leftGroundLens);
        PositionTork(right + TorkRadius, RightConfiguration, RightTorkContainer, RightTorkRig, ref rightGroundLens);
        if (TorkMidpointContainer.IsAlive()) PositionMidpoint(TorkMidpointContainer, ClampArcDistance(leftLength), ClampArcDistance(rightLength));
    }

    /// <summary>Calculates a position beside the midpoint between the aliens. Returns false if it is in the air.</summary>
    public bool CalculatePositionByMidpointOffset(float offset, out Vector3 position, out Quaternion rotation)
    {
        var (leftLength, rightLength) = GetPositions();
        var (left, right, facing) = GetPoints(ClampArcDistance(leftLength), ClampArcDistance(rightLength));
        var across = Across(left, right, facing);
        var sideways = Vector3.DistanceSquared(left, right) < SquaredDistanceTolerance ? new(facing.Z, 0, -facing.X) : across;
        return Align((left + right) / 2 + Normalized(sideways) * offset, across, out position, out rotation);
    }

    /// <summary>Calculates a position between the usual ones of the aliens: 0 is the left one, 1 the right one. Returns false if it is in the air.</summary>
    public bool CalculatePositionByNormalizedDistance(float dist, out Vector3 position, out Quaternion rotation)
    {
        var (leftBase, rightBase) = GetUsualPositions();
        var (left, right, facing) = GetPoints(ClampArcDistance(leftBase), ClampArcDistance(rightBase));
        return Align(Vector3.Lerp(left, right, Math.Clamp(dist, 0, 1)), Across(left, right, facing), out position, out rotation);
    }

    protected override void Activated() => masterDegrees = offsetDegrees = 0;
    protected override void LateFrame() => RunUpdate(World.Time.Delta);

    /// <summary>Returns the usual positions, before one alien approaches the other.</summary>
    (float Left, float Right) GetUsualPositions() => (
        float.Lerp(ArcLengthMax, ArcLengthMin, Math.Clamp(LeftConfiguration.ArcLengthScale.MultiplyLensValues(), 0, 1)),
        float.Lerp(ArcLengthMin, ArcLengthMax, Math.Clamp(RightConfiguration.ArcLengthScale.MultiplyLensValues(), 0, 1)));

    (float Left, float Right) GetPositions()
    {
        var (left, right) = GetUsualPositions();
        return (float.Lerp(right, left, LeftConfiguration.MultiplyManager.MultiplyLensValues()),
            float.Lerp(left, right, RightConfiguration.MultiplyManager.MultiplyLensValues()));
    }

    /// <summary>Lets aliens meet that would otherwise pass each other.</summary>
    static void PreventPassing(ref float left, ref float right)
    {
        if (left - right > -LengthTolerance) left = right = (left + right) / 2;
    }

    float ClampArcDistance(float arcLength)
    {
        if (arcLength < ArcLengthMin) return MathF.Max(0, ArcLengthMin - MathF.Log(ArcLengthMin - arcLength + 1));
        return arcLength > ArcLengthMax ? MathF.Min(Profile.Length, ArcLengthMax + MathF.Log(arcLength - ArcLengthMax + 1)) : arcLength;
    }

    /// <summary>Returns a position and a direction relative to the line and without height, which the bowl adds later.</summary>
    (Vector3 Position, Vector3 Facing) RotateArcPosition(float arcLength, in TorkEllipticalPath path)
    {
        float middle = Profile.Length / 2, fromMiddle = arcLength - middle;
        float degreesAhead = path.DistanceAlongPathDegrees + Swing(path.VelocityScaleDegrees * masterDegrees);
        var direction = OnEllipse(new(fromMiddle, 0, 0), degreesAhead, path);
        return (Normalized(direction) * Profile.GetOffsetAt(middle + direction.Length()), OnEllipse(Vector3.UnitZ, degreesAhead, path));
    }

    /// <summary>Turns an endless movement into a swing to and fro, if there is a largest swing.</summary>
    float Swing(float degrees) => LargestSwingDegrees > 0 ? LargestSwingDegrees * MathF.Sin(degrees / LargestSwingDegrees) : degrees;

    static Vector3 OnEllipse(Vector3 point, float degreesAhead, in TorkEllipticalPath path)
    {
        var result = Turn(point, degreesAhead);
        result.Z *= path.EllipseScale;
        return Turn(result, path.OffsetDegrees);
    }

    static Vector3 Turn(Vector3 point, float degrees) => Vector3.Transform(point, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180));

    void PositionTork(float arcLength, Configuration configuration, Transform? container, TorkAnimationRig? rig, ref IDestructibleLens? groundLens)
    {
        var (flatPosition, facing) = RotateArcPosition(arcLength, configuration.ComputeEllipticalPath(offsetDegrees));
        bool isOnGround = Align(flatPosition, facing, out var position, out var rotation);
        if (isOnGround && rig.IsAlive()) groundLens ??= rig.CreateGroundTrailLens();
        else LensUtilities.FlushLens(ref groundLens);
        if (container.IsAlive()) (container.Position, container.Rotation) = (position, rotation * configuration.Tilt);
    }

    void PositionMidpoint(Transform container, float leftLength, float rightLength)
    {
        PreventPassing(ref leftLength, ref rightLength);
        var (left, right, facing) = GetPoints(leftLength, rightLength);
        Align((left + right) / 2, Across(left, right, facing), out var position, out var rotation);
        (container.Position, container.Rotation) = (position, rotation);
    }

    (Vector3 Left, Vector3 Right, Vector3 LeftFacing) GetPoints(float leftLength, float rightLength)
    {
        var (left, facing) = RotateArcPosition(leftLength, LeftConfiguration.ComputeEllipticalPath(offsetDegrees));
        return (left, RotateArcPosition(rightLength, RightConfiguration.ComputeEllipticalPath(offsetDegrees)).Position, facing);
    }

    bool Align(Vector3 flatPosition, Vector3 facing, out Vector3 position, out Quaternion rotation) =>
        floor.TryAlignToSurface(Transform.ToWorld(flatPosition), Angles.LookAlong(facing), out position, out rotation);

    /// <summary>Returns the horizontal direction at right angles to the line between the aliens.</summary>
    static Vector3 Across(Vector3 left, Vector3 right, Vector3 leftFacing)
    {
        var direction = right - left;
        return direction.LengthSquared() < SquaredDistanceTolerance ? leftFacing : new(-direction.Z, 0, direction.X);
    }

    static Vector3 Normalized(Vector3 direction) => direction == Vector3.Zero ? direction : Vector3.Normalize(direction);
}
