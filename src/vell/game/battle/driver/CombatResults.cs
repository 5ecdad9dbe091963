using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>The result of a battle.</summary>
/// <param name="teamResults">The player's team first.</param>
public readonly record struct CombatResults(EncounterOutcome outcome, IEncounterInstance encounterInstance, CombatTeamResult[] teamResults);

/// <param name="didWin">Never null: battles don't end in a draw.</param>
public readonly record struct CombatTeamResult(TeamType teamType, EncounterTeam team, bool? didWin);
