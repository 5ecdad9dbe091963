namespace Vell.Game.Menu;

/// <summary>Whoever leaves several screens in a row taps one button after the other in the same place, and means each of them.</summary>
sealed class BackButtonTaps : Component, IPointerDownHandler
{
    public void PointerDown(PointerEvent pointer)
    {
        if (pointer.LastTap is { } tap && tap.Taker?.Get<BackButtonTaps>() != null) pointer.LastTap = tap with { Taker = Object };
    }
}
