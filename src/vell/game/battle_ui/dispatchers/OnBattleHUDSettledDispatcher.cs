namespace Vell.Game.BattleUi;

/// <summary>Kept for scripting that names it. The controls have no moment at which they all have settled, so it never responds.</summary>
public sealed class OnBattleHUDSettledDispatcher : VantrelInitializableBehaviour;
