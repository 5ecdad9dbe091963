namespace Vell.Game.Menu;

/// <summary>Fades out the rows of a list at each end beyond which there are more.</summary>
public sealed class ScrollEdgeFade : Component
{
    [Authored] public ScrollView list = null!;
    [Authored] public Gradient above = null!, below = null!;

    protected override void LateFrame()
    {
        if (!list.Content.IsAlive()) return;
        float hiddenHeight = Math.Max(0, list.Content.Rect.Height - list.Object.GetOrCreateRect().Rect.Height), hiddenAbove = (1 - list.VerticalPosition) * hiddenHeight;
        UpdateFade(above, hiddenAbove);
        UpdateFade(below, hiddenHeight - hiddenAbove);
    }

    /// <summary>Appears gradually as rows disappear beyond the end, so that nothing changes abruptly.</summary>
    static void UpdateFade(Gradient gradient, float hiddenHeight) => gradient.Color = Color.White.WithAlpha(Math.Clamp(hiddenHeight / gradient.Rect.Rect.Height, 0, 1));
}
