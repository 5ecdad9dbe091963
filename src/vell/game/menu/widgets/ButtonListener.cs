namespace Vell.Game.Menu;

/// <summary>Raises an event with true when a finger presses the object, and with false when it is released.</summary>
public sealed class ButtonListener : Component, IPointerDownHandler, IPointerUpHandler
{
    public event Action<bool>? OnPressed;

    public void PointerDown(PointerEvent pointer) => OnPressed?.Invoke(true);
    public void PointerUp(PointerEvent pointer) => OnPressed?.Invoke(false);
}
