using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Hides the numbers that show what the current aliens lose or gain.</summary>
public sealed class DisableDamageNumbersConfig : TeamLensConfig
{
    protected override IEnumerable<Lens> RequestFor(ICombatTeam team) =>
        team.CurrentCombatTorkInstance.Current?.LiveInstance.Current is { } liveInstance ? [liveInstance.TorkNumberDisplay.RequestHideNumbers()] : [];
}
