/*
 * Gives the rules one way to reach both teams or those of a type. TeamsOf may yield none, one or
 * both.
 */
using Vell.Game.Battle;

namespace Vell.Arena;

static class CombatSystemExtensions
{
    /// <summary>The left team comes first.</summary>
    public static IEnumerable<ICombatTeam> BothTeams(this CombatSystem system) =>
        [system.LeftTeamFacade.CombatTeam, system.RightTeamFacade.CombatTeam];

    public static IEnumerable<ICombatTeam> TeamsOf(this CombatSystem system, TeamType type) =>
        system.BothTeams().Where(team => team.TeamType == type);
}
