namespace Vell.Engine;

/// <summary>Scales what was built for a drawn screen down to its own rectangle, which gives way on lower ones.</summary>
public sealed class ScaleToFit : Component
{
    [Authored] public UIRect Content = null!;

    protected override void Activated() => Fit();
    protected override void RectChanged() => Fit();

    void Fit()
    {
        var (room, wish) = (Object.GetOrCreateRect().Rect.Size, Content.Rect.Size);
        Content.LocalScale = new(Math.Min(1, Math.Min(room.X / wish.X, room.Y / wish.Y)));
    }
}
