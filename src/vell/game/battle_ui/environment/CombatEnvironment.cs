namespace Vell.Game.BattleUi;

/// <summary>Marks the template of a battlefield.</summary>
public sealed class CombatEnvironment : Component;
