using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Sets how near the aliens come to each other and how fast they circle, depending on which of them attack and which defend.</summary>
public sealed class ClampBattleLineByMatchingViewType : Component, IBoutViewLifetimeListener
{
    public sealed class Clamp
    {
        [Authored] public MatchingViewType MatchingViewType;

        /// <summary>Positions on the way across the bowl, from 0 at the left lip to 1 at the right one.</summary>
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
        float speed = clamps.Aggregate(1f, static (speed, clamp) => speed * clamp.RotationSpeedScale);
        Scale(isLeft: true, 1 - clamps.Min(static clamp => clamp.LeftPercent));
        Scale(isLeft: false, clamps.Max(static clamp => clamp.RightPercent));
        foreach (bool isLeft in (bool[])[true, false])
        {
            var path = BattleLine.CreateEllipticalPathLens(isLeft);
            path.SetData(TorkEllipticalPath.Default with { VelocityScaleDegrees = speed });
            lenses.Add(path);
        }
    }

    public void BoutViewDeactivated(IBoutViewInfo info) => LensUtilities.FlushLenses(lenses);

    void Scale(bool isLeft, float scale)
    {
        var lens = BattleLine.CreateArcLengthScaleLens(isLeft);
        lens.SetData(scale);
        lenses.Add(lens);
    }
}
