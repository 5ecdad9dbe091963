using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Prevents a meter of the current aliens from falling below a fraction of its full value.</summary>
public sealed class MinimumMeterPercentConfig : TeamLensConfig
{
    [Authored] public CombatTorkMeterType meterType;
    [Authored] public float percentAmount = 1;

    protected override IEnumerable<Lens> RequestFor(ICombatTeam team) =>
        [team.CurrentCombatTorkInstance.Current!.GetMeter(meterType).RequestMinimumDepletionPercent(percentAmount)];
}
