namespace Vell.Game.Menu;

/// <summary>
/// Accepts every tap on this object. Elsewhere, the second half of a double tap is ignored if something else has appeared at that place. But players
/// who leave several screens tap one back button after the other, and in battle, the text that asked for a tap on a door may have covered that door.
/// </summary>
sealed class AllowRapidTaps : Component, IPointerDownHandler
{
    public void PointerDown(PointerEvent pointer) => pointer.LastTap = null;
}
