using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Prevents the health of the team's heroes from falling below a value. The health of its aliens isn't affected.</summary>
public sealed class SetMinimumHealthForTeamConfig : TeamLensConfig
{
    [Authored] public int MinimumHealth;

    protected override IEnumerable<Lens> RequestFor(ICombatTeam team) =>
        team.GetAllCombatCharacters().Select(hero => hero.RequestLowestHealthLens(MinimumHealth));
}
