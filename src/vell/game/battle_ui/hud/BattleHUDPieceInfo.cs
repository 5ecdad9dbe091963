namespace Vell.Game.BattleUi;

/// <summary>An arrangement of the battle's controls: what is hidden, can't be used or is pointed out.</summary>
public sealed class BattleHUDPieceInfo
{
    public bool hideHealthBarPlayer, hideHealthBarAI;
    public bool hideAlienSwitchDoor;
    public bool hideAbilityDoor01, hideAbilityDoor02, hideAbilityDoor03;
    public bool hideEnemyAbilityQueue;

    /// <summary>The battle can't be paused either.</summary>
    public bool hidePause;

    /// <summary>Darkens everything but the controls.</summary>
    public bool showShade;
    public bool disableAlienSwitchDoor;
    public bool disableAbilityDoor01, disableAbilityDoor02, disableAbilityDoor03;
    public bool highlightHealthPlayer, highlightHealthAI;

    /// <summary>Counts from the left: the door for changing aliens.</summary>
    public bool highlightAbilityDoor1;

    /// <summary>Those of the first, second and third ability.</summary>
    public bool highlightAbilityDoor2, highlightAbilityDoor3, highlightAbilityDoor4;

    /// <summary>All four doors are away, as before a fight.</summary>
    public static BattleHUDPieceInfo NoDoors => new()
    {
        hideAlienSwitchDoor = true,
        hideAbilityDoor01 = true,
        hideAbilityDoor02 = true,
        hideAbilityDoor03 = true,
    };
}
