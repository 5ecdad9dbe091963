using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

// This part of the class holds the lenses that change where the aliens are on the line.
public sealed partial class TorkBattleLine
{
    /// <summary>The lenses that influence one side. A new lens has the value 0, which isn't the neutral one, so its holder has to set it at once.</summary>
    public sealed class Configuration
    {
        public LensManager<MutableLens<float>, float> ArcLengthScale { get; } = new(0);
        public LensManager<MutableLens<float>, float> MultiplyManager { get; } = new(0);
        public LensManager<TorkBattleLineOffsetLens> OffsetManager { get; } = new();
        public LensManager<MutableLens<TorkEllipticalPath>, TorkEllipticalPath> PathManager { get; } = new(TorkEllipticalPath.Zero);

        internal float Offset => OffsetManager.SumLensValues(static lens => lens.PositionOffset);

        internal Quaternion Tilt => Angles.FromEuler(new(
            OffsetManager.SumLensValues(static lens => lens.AngleOffsetXZ.X), 0, OffsetManager.SumLensValues(static lens => lens.AngleOffsetXZ.Y)));

        internal TorkEllipticalPath ComputeEllipticalPath(float offsetDegrees)
        {
            var path = TorkEllipticalPath.Default with { OffsetDegrees = offsetDegrees };
            var lenses = PathManager.Lenses;
            for (int i = 0; i < lenses.Count; i++)
            {
                var adjustment = lenses[i].Data;
                path = new(path.EllipseScale * adjustment.EllipseScale, path.OffsetDegrees + adjustment.OffsetDegrees,
                    path.VelocityScaleDegrees * adjustment.VelocityScaleDegrees, path.DistanceAlongPathDegrees + adjustment.DistanceAlongPathDegrees);
            }
            return path;
        }
    }

    /// <summary>A position on the line: 1 is the side's own end, 0.5 the middle, and 0 the other end.</summary>
    public MutableLens<float> CreateArcLengthScaleLens(bool isLeft) => GetConfiguration(isLeft).ArcLengthScale.CreateLens();

    /// <summary>1 leaves the alien where it is, 0 puts it where the other one is.</summary>
    public MutableLens<float> CreateMultiplyLens(bool isLeft) => GetConfiguration(isLeft).MultiplyManager.CreateLens();
    public TorkBattleLineOffsetLens CreateOffsetLens(bool isLeft) => GetConfiguration(isLeft).OffsetManager.CreateLens();
    public MutableLens<TorkEllipticalPath> CreateEllipticalPathLens(bool isLeft) => GetConfiguration(isLeft).PathManager.CreateLens();

    Configuration GetConfiguration(bool isLeft) => isLeft ? LeftConfiguration : RightConfiguration;
}
