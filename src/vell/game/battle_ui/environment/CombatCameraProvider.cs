namespace Vell.Game.BattleUi;

/// <summary>Marks what belongs to the fight's camera; <see cref="MatchCameraProvider"/> has the camera itself.</summary>
public sealed class CombatCameraProvider : Component;
