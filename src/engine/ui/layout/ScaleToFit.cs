namespace Vell.Engine;

/// <summary>A component that scales content built for a fixed size down to its own rectangle, which is smaller on low screens.</summary>
public sealed class ScaleToFit : Component
{
    [Authored] public UIRect Content = null!;

    protected override void Activated() => Fit();
    protected override void RectChanged() => Fit();

    void Fit()
    {
        var (available, needed) = (Object.GetOrCreateRect().Rect.Size, Content.Rect.Size);
        Content.LocalScale = new(Math.Min(1, Math.Min(available.X / needed.X, available.Y / needed.Y)));
    }
}
