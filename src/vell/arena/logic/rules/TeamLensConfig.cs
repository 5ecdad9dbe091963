/*
 * Joins what a subclass's RequestFor returns for each matching team into one lens. A subclass may
 * return an empty sequence to leave a team out.
 */
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>Holds lenses for every team of a type.</summary>
public abstract class TeamLensConfig : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public TeamType teamType;

    protected sealed override Lens Request() => combatSystem.TeamsOf(teamType).SelectMany(RequestFor).ToList().JoinLenses();

    protected abstract IEnumerable<Lens> RequestFor(ICombatTeam team);
}
