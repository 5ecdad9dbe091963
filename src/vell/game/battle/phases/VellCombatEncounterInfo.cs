namespace Vell.Game.Battle;

public readonly record struct VellCombatEncounterInfo(VellCombatPhase Phase);
