namespace Vell.Game.Menu;

/// <summary>
/// Each tap here is meant, however soon it follows another one at the same place: whoever leaves several screens taps one back button after
/// the other, and a door in a fight may have been under the words that asked for it to be tapped.
/// </summary>
sealed class AllowRapidTaps : Component, IPointerDownHandler
{
    public void PointerDown(PointerEvent pointer) => pointer.LastTap = null;
}
