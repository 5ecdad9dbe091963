/*
 * Holds a lock on the turn preparation of every team of the authored type. Activated requests the
 * lenses and Deactivated releases them, with the list as the link between the two.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Legacy.Arena;

/// <summary>While it is enabled, the teams of its type don't get ready.</summary>
public sealed class LockInPrepareAction : VantrelInitializableBehaviour
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public TeamType forTeamType;

    readonly List<Lens> lockInExecutionActionLens = [];

    protected override void Activated()
    {
        // Goes by type, not by side, so none, one or both teams can match.
        foreach (var team in (TeamFacade[])[combatSystem.LeftTeamFacade, combatSystem.RightTeamFacade])
            if (team.CombatTeam.TeamType == forTeamType) lockInExecutionActionLens.Add(team.CharacterTurnControl.RequestLockInPrepareTurnLens());
    }

    protected override void Deactivated() => lockInExecutionActionLens.FlushLenses();
}
