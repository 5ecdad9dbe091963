namespace Vell.App.Debug;

/// <summary>Raises an event when its rectangle changes its size.</summary>
public sealed class ListenerTest : Component
{
    public event Action? OnRectTransformDimensionsChanged;

    protected override void RectChanged() => OnRectTransformDimensionsChanged?.Invoke();
}
