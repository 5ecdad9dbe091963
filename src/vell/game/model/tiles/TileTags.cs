namespace Vell.Game.Model;

public enum TileTags
{
    // No tile has the first three tags at present.

    /// <summary>Arena only: a tap on the tile counts as a match, and starts the timer of the turn.</summary>
    advanceOnTap = 11,
    coin = 12,
    swapCharge = 13,

    // Arena only: matches charge the techniques of this colour, and become attacks.
    blueCharge = 128,
    yellowCharge = 130,
    redCharge = 131,

    /// <summary>The tile that represents its alien's type.</summary>
    alienType = 200,
}
