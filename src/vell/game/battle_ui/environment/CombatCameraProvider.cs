namespace Vell.Game.BattleUi;

/// <summary>Only marks the object with the battle's cameras. <see cref="MatchCameraProvider"/> provides them.</summary>
public sealed class CombatCameraProvider : Component;
