using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Nobody sees what the present aliens lose or gain.</summary>
public sealed class DisableDamageNumbersConfig : TeamLensConfig
{
    protected override IEnumerable<Lens> RequestFor(ICombatTeam team) =>
        team.CurrentCombatTorkInstance.Current?.LiveInstance.Current is { } seen ? [seen.TorkNumberDisplay.RequestHideNumbers()] : [];
}
