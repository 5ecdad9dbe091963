namespace Vell.Game.BattleUi;

/// <summary>Identifies a group of sounds that can replace each other.</summary>
public sealed class AudioGroupID : Asset;
