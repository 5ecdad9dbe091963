namespace Vell.App.Debug;

/// <summary>Tells when its place on the screen gets another size.</summary>
public sealed class ListenerTest : Component
{
    public event Action? OnRectTransformDimensionsChanged;

    protected override void RectChanged() => OnRectTransformDimensionsChanged?.Invoke();
}
