namespace Vell.Game.Menu;

/// <summary>Distances and speeds that screens share.</summary>
public static class UserInterfaceConstants
{
    public const float BackButtonYOffset = -55;
    public const float BackButtonXOffset = 90;

    /// <summary>The height that stays free for the game HUD at the top.</summary>
    public const float GameHUDTopMargin = 240;

    /// <summary>The height that stays free for the navigation tray at the bottom.</summary>
    public const float NavOverlayWholeMargin = 305;

    /// <summary>How fast totals count to a new value, as the part of the way per second.</summary>
    public const float CurrencyAnimationSpeed = 1.5f;
    public const float BackButtonMargin = 100;

    /// <summary>The reference size for layouts. The game's canvas has another size, which <see cref="ScreenInfo"/> defines.</summary>
    public static readonly Vector2 ReferenceResolution = new(1080, 1920);

    /// <summary>The left, top, right and bottom margin. Those at the top and bottom are negative.</summary>
    public static readonly Vector4 BasicMargins = new(55, -55, 55, -55);
}
