namespace Vell.Game.BattleUi;

/// <summary>Names sounds of which any will do.</summary>
public sealed class AudioGroupID : Asset;
