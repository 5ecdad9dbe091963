/*
 * Gathers the objects that belong to one team, injected from its container, so that code which
 * holds a facade, such as LockInTurnAction, can reach the team's state and turn controller through
 * it; it has no logic itself.
 */
using Vell.Game.Battle;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Gives access to a team's state and services.</summary>
public sealed class TeamFacade : Component
{
    [Inject] public ICombatTeam CombatTeam { get; private set; } = null!;
    [Inject] public MatchTimer MatchTimer { get; private set; } = null!;
    [Inject] public ICharacterControllerTargeter CharacterSystemTargetter { get; private set; } = null!;
    [Inject] public Direction Direction { get; private set; }
    [Inject] public ICombatTurnController CharacterTurnControl { get; private set; } = null!;
    [Inject] public IAttackRhythmSystem RhythmSystemInfo { get; private set; } = null!;
    [Inject] public EncounterScore EncounterScore { get; private set; } = null!;
}
