namespace Vell.Game.BattleUi;

/// <summary>Only marks the template of a battlefield, and has no behaviour.</summary>
public sealed class CombatEnvironment : Component;
