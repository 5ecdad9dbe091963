namespace Vell.Game.BattleUi;

// How each control should currently look, according to all lenses.
public sealed partial class BattleHUD
{
    /// <summary>Whether a team's health bar is hidden.</summary>
    public bool GetBurstHidden(Side side) => side switch
    {
        Side.Left => Any(static info => info.hideHealthBarPlayer),
        Side.Right => Any(static info => info.hideHealthBarAI),
        _ => false,
    };

    /// <summary>Whether a team's health bar is highlighted.</summary>
    public bool GetHighlightBurst(Side side) => side switch
    {
        Side.Left => Any(static info => info.highlightHealthPlayer),
        Side.Right => Any(static info => info.highlightHealthAI),
        _ => false,
    };

    public bool GetAlienSwitchDoorHidden() => Any(static info => info.hideAlienSwitchDoor);
    public bool GetAlienSwitchDoorDisabled() => Any(static info => info.disableAlienSwitchDoor);

    /// <param name="index">0 for the first ability.</param>
    public bool GetAbilityHidden(int index) => index switch
    {
        0 => Any(static info => info.hideAbilityDoor01),
        1 => Any(static info => info.hideAbilityDoor02),
        2 => Any(static info => info.hideAbilityDoor03),
        _ => false,
    };

    /// <param name="index">0 for the first ability.</param>
    public bool GetAbilityDisabled(int index) => index switch
    {
        0 => Any(static info => info.disableAbilityDoor01),
        1 => Any(static info => info.disableAbilityDoor02),
        2 => Any(static info => info.disableAbilityDoor03),
        _ => false,
    };

    /// <param name="door">1 is the door for swapping aliens, 2 that of the first ability.</param>
    public bool GetHighlightAbilityDoor(int door) => door switch
    {
        1 => Any(static info => info.highlightAbilityDoor1),
        2 => Any(static info => info.highlightAbilityDoor2),
        3 => Any(static info => info.highlightAbilityDoor3),
        4 => Any(static info => info.highlightAbilityDoor4),
        _ => false,
    };

    public bool GetEnemyAbilityQueueHidden() => Any(static info => info.hideEnemyAbilityQueue);
    public bool GetPauseHidden() => Any(static info => info.hidePause);

    /// <summary>Whether everything but the controls is darkened.</summary>
    public bool GetShadeShown() => Any(static info => info.showShade);

    bool Any(Func<BattleHUDPieceInfo, bool> isSet)
    {
        foreach (var lens in battleHUDPieceLenses.TypedLenses)
            if (isSet(lens.battleHUDPieceInfo)) return true;
        return false;
    }
}
