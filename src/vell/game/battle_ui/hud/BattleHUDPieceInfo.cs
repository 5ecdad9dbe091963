namespace Vell.Game.BattleUi;

/// <summary>Says which of the battle's controls are hidden, disabled or highlighted.</summary>
public sealed class BattleHUDPieceInfo
{
    public bool hideHealthBarPlayer, hideHealthBarAI;
    public bool hideAlienSwitchDoor;
    public bool hideAbilityDoor01, hideAbilityDoor02, hideAbilityDoor03;
    public bool hideEnemyAbilityQueue;

    /// <summary>Hides the pause button. The player can't pause the battle then, but it still stops while the window has no focus.</summary>
    public bool hidePause;

    /// <summary>Darkens everything but the controls.</summary>
    public bool showShade;
    public bool disableAlienSwitchDoor;
    public bool disableAbilityDoor01, disableAbilityDoor02, disableAbilityDoor03;
    public bool highlightHealthPlayer, highlightHealthAI;

    /// <summary>The first door from the left, which swaps aliens.</summary>
    public bool highlightAbilityDoor1;

    /// <summary>The doors of the first, second and third ability.</summary>
    public bool highlightAbilityDoor2, highlightAbilityDoor3, highlightAbilityDoor4;

    /// <summary>Hides all four doors, as before the battle begins.</summary>
    public static BattleHUDPieceInfo NoDoors => new()
    {
        hideAlienSwitchDoor = true,
        hideAbilityDoor01 = true,
        hideAbilityDoor02 = true,
        hideAbilityDoor03 = true,
    };
}
