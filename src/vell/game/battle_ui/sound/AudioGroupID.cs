namespace Vell.Game.BattleUi;

/// <summary>Identifies a group of sounds, one of which is chosen at random each time.</summary>
public sealed class AudioGroupID : Asset;
