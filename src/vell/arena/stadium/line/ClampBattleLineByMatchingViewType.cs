using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Sets how near the aliens come to each other and how fast they circle, depending on whether they are better at attack or at defence.</summary>
public sealed class ClampBattleLineByMatchingViewType : Component, IBoutViewLifetimeListener
{
    public sealed class Clamp
    {
        [Authored] public MatchingViewType MatchingViewType;

        /// <summary>
        /// Where the left and the right alien are on the way across the bowl, from 0 at the left lip to 1 at the right one. Set both: by default, both
        /// aliens are at the right lip.
        /// </summary>
        [Authored] public float LeftPercent = 1, RightPercent = 1;
        [Authored] public float RotationSpeedScale = 1;
    }

    [Authored] public TorkBattleLine BattleLine = null!;
    [Authored] public List<Clamp> ClampsByViewType = [];

    readonly List<ILens> lenses = new(4);

    public void BoutViewActivating(IBoutViewInfo info)
    {
        if (!info.Extras.TryResolve<MatchingViewTypeContext>(out var context, optional: true)) return;
        var clamps = ClampsByViewType.FindAll(clamp => clamp.MatchingViewType == context.ViewType);
        if (clamps.Count == 0) return;
        float speedScale = clamps.Aggregate(1f, static (scale, clamp) => scale * clamp.RotationSpeedScale);
        SetArcLengthScale(isLeft: true, 1 - clamps.Min(static clamp => clamp.LeftPercent));
        SetArcLengthScale(isLeft: false, clamps.Max(static clamp => clamp.RightPercent));
        foreach (bool isLeft in (bool[])[true, false])
        {
            var path = BattleLine.CreateEllipticalPathLens(isLeft);
            path.SetData(TorkEllipticalPath.Default with { VelocityScaleDegrees = speedScale });
            lenses.Add(path);
        }
    }

    public void BoutViewDeactivated(IBoutViewInfo info) => LensUtilities.FlushLenses(lenses);

    void SetArcLengthScale(bool isLeft, float scale)
    {
        var lens = BattleLine.CreateArcLengthScaleLens(isLeft);
        lens.SetData(scale);
        lenses.Add(lens);
    }
}
