namespace Vell.Game.Battle;

/// <summary>How the battle line is drawn. Places are in the line's own units, sizes in pixels of the art kit.</summary>
static class BattleLine
{
    /// <summary>The homes are 30 units apart and 665 pixels.</summary>
    public const float PixelsPerUnit = 665 / 30f;
}
