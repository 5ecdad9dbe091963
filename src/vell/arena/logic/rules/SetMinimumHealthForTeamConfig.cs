using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

public sealed class SetMinimumHealthForTeamConfig : TeamLensConfig
{
    [Authored] public int MinimumHealth;

    protected override IEnumerable<Lens> RequestFor(ICombatTeam team) =>
        team.GetAllCombatCharacters().Select(leader => leader.RequestLowestHealthLens(MinimumHealth));
}
