namespace Vell.Game.BattleUi;

public enum BattleResultPanelState { InitialIn, VisualizeXP, WaitingToCollectCurrency, CollectingCurrency, WaitingToFinish, Finishing }
