using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>Holds the turns of all teams of a type at one point while it is enabled.</summary>
public abstract class LockInTurnAction : LensConfig
{
    [Inject] readonly CombatSystem combatSystem = null!;

    [Authored] public TeamType forTeamType;

    protected sealed override Lens Request() => new[] { combatSystem.LeftTeamFacade, combatSystem.RightTeamFacade }
        .Where(team => team.CombatTeam.TeamType == forTeamType).Select(team => RequestFor(team.CharacterTurnControl)).ToList().JoinLenses();

    protected abstract Lens RequestFor(ICombatTurnController turns);
}

/// <summary>Keeps the teams from finishing their preparation.</summary>
public sealed class LockInPrepareAction : LockInTurnAction
{
    protected override Lens RequestFor(ICombatTurnController turns) => turns.RequestLockInPrepareTurnLens();
}

/// <summary>Keeps the teams from attacking.</summary>
public sealed class LockInExecuteAction : LockInTurnAction
{
    protected override Lens RequestFor(ICombatTurnController turns) => turns.RequestLockInExecuteTurnLens();
}
