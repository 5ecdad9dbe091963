namespace Vell.Game.BattleUi;

/// <summary>Which controls are off the screen, to show more of the battlefield: all, or only the board and the buttons of the abilities above it.</summary>
public enum HUDHideMode
{
    HidingAll = 0,
    HidingGrid = 1,
}
