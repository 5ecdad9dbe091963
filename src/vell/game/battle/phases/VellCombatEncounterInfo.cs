namespace Vell.Game.Battle;

/// <summary>The current state of a battle.</summary>
public readonly record struct VellCombatEncounterInfo(VellCombatPhase Phase);
