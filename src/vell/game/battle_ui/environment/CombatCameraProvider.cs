namespace Vell.Game.BattleUi;

/// <summary>Marks objects that belong to the fight's camera. <see cref="MatchCameraProvider"/> has the camera itself.</summary>
public sealed class CombatCameraProvider : Component;
