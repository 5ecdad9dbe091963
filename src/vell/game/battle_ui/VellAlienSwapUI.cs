namespace Vell.Game.BattleUi;

/// <summary>The door through which the player changes the alien.</summary>
public sealed class VellAlienSwapUI : VantrelInitializableBehaviour;
