namespace Vell.Game.Menu;

/// <summary>Tells when a finger goes down on its object and when it leaves.</summary>
public sealed class ButtonListener : Component, IPointerDownHandler, IPointerUpHandler
{
    public event Action<bool>? OnPressed;

    public void PointerDown(PointerEvent pointer) => OnPressed?.Invoke(true);
    public void PointerUp(PointerEvent pointer) => OnPressed?.Invoke(false);
}
