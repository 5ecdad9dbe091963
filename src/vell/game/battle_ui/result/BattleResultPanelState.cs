namespace Vell.Game.BattleUi;

/// <summary>The steps of the result panel, in their order. The first one is its entrance.</summary>
public enum BattleResultPanelState { InitialIn, VisualizeXP, WaitingToCollectCurrency, CollectingCurrency, WaitingToFinish, Finishing }
