namespace Vell.Game.Menu;

/// <summary>The colours of the game's UI, for everything that isn't part of a picture.</summary>
public static class Palette
{
    /// <summary>For outlines, instead of black.</summary>
    public static readonly Color Ink = Color.FromHex("#1A1038");

    /// <summary>For what lies behind everything else.</summary>
    public static readonly Color Night = Color.FromHex("#120B30");
    public static readonly Color Lilac = Color.FromHex("#7C66E0");

    /// <summary>For secondary text.</summary>
    public static readonly Color PaleLilac = Color.FromHex("#C9BFFF");

    /// <summary>For placeholders in text fields, and for other hints.</summary>
    public static readonly Color FaintLilac = Color.FromHex("#8F7FD8");

    /// <summary>For the player, rewards and the main action.</summary>
    public static readonly Color Amber = Color.FromHex("#FFB02E");
    public static readonly Color LightAmber = Color.FromHex("#FFE08A");

    /// <summary>For the enemy, danger and refusal.</summary>
    public static readonly Color Coral = Color.FromHex("#FF4F6D");
    public static readonly Color LightCoral = Color.FromHex("#FF9DB0");

    /// <summary>For healing, and for what is done.</summary>
    public static readonly Color Teal = Color.FromHex("#20D3B8");
    public static readonly Color LightTeal = Color.FromHex("#A8FFE9");
    public static readonly Color Blue = Color.FromHex("#3D9BFF");
    public static readonly Color Red = Color.FromHex("#FF5A4A");
    public static readonly Color Violet = Color.FromHex("#A45CFF");
    public static readonly Color Grey = Color.FromHex("#A49CCB");

    /// <summary>For numbers that grow.</summary>
    public static readonly Color Gain = Color.FromHex("#B6F26A");

    /// <summary>The board's console, from its upper to its lower edge, and the light along its rim.</summary>
    public static readonly Color ConsoleTop = Color.FromHex("#33248A"), ConsoleBottom = Color.FromHex("#150D3C"), ConsoleRim = Color.FromHex("#8E78F2");
}
