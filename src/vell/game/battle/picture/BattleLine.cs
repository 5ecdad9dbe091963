namespace Vell.Game.Battle;

/// <summary>
/// How the battle line is drawn. Logic knows places along x; a screen held upright has less room than the line, so who runs at the
/// opponent is drawn with shorter steps, and who runs off with longer ones.
/// </summary>
static class BattleLine
{
    /// <summary>Pixels of the art kit in a unit: the homes are 30 units apart and 665 pixels.</summary>
    public const float PixelsPerUnit = 665 / 30f;

    /// <summary>Fighters who can strike each other are 10 units apart and 430 pixels.</summary>
    const float PixelsForward = (665 - 430) / 20f;
    const float PixelsBackward = 25;

    /// <summary>How far ahead of its home a fighter is drawn.</summary>
    public static float DrawnAhead(float ahead) => ahead * (ahead > 0 ? PixelsForward : PixelsBackward) / PixelsPerUnit;

    /// <summary>Art in units of the line.</summary>
    public static float Units(float pixels) => pixels / PixelsPerUnit;
}
