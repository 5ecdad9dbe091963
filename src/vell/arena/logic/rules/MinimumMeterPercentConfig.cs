using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>The present aliens keep a part of a meter, whatever happens to them.</summary>
public sealed class MinimumMeterPercentConfig : TeamLensConfig
{
    [Authored] public CombatTorkMeterType meterType;
    [Authored] public float percentAmount = 1;

    protected override IEnumerable<Lens> RequestFor(ICombatTeam team) =>
        [team.CurrentCombatTorkInstance.Current!.GetMeter(meterType).RequestMinimumDepletionPercent(percentAmount)];
}
