namespace Vell.Game.Model;

public enum TileTags
{
    advanceOnTap = 11,
    coin = 12,
    swapCharge = 13,
    blueCharge = 128,
    yellowCharge = 130,
    redCharge = 131,

    /// <summary>The tile that represents its alien's type.</summary>
    alienType = 200,
}
