namespace Vell.Game.BattleUi;

public enum HUDHideMode
{
    HidingAll = 0,
    HidingGrid = 1,
}
