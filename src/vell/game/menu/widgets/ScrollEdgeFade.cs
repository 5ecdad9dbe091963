namespace Vell.Game.Menu;

/// <summary>Lets the rows of a list sink into its ground at an end beyond which there are more.</summary>
public sealed class ScrollEdgeFade : Component
{
    [Authored] public ScrollView list = null!;
    [Authored] public Gradient above = null!, below = null!;

    protected override void LateFrame()
    {
        if (!list.Content.IsAlive()) return;
        float hidden = Math.Max(0, list.Content.Rect.Height - list.Object.GetOrCreateRect().Rect.Height), past = (1 - list.VerticalPosition) * hidden;
        Show(above, past);
        Show(below, hidden - past);
    }

    /// <summary>As far as rows have gone below it, so that nothing jumps.</summary>
    static void Show(Gradient end, float hidden) => end.Color = Color.White.WithAlpha(Math.Clamp(hidden / end.Rect.Rect.Height, 0, 1));
}
