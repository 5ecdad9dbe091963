namespace Vell.Game.WorldMap;

/// <summary>The dots from a node to the next one.</summary>
public sealed class PathLine : Component
{
    internal const int MaxDots = 8;
    const float Gap = 44, NodeRadius = 112;

    [Authored] internal Image[] dots = [];

    /// <param name="offset">From the middle of one node to the middle of the next.</param>
    public void StretchAlong(Vector2 offset)
    {
        float availableLength = offset.Length() - 2 * NodeRadius;
        int count = Math.Clamp((int)(availableLength / Gap) + 1, 1, dots.Length);
        var direction = Vector2.Normalize(offset);
        for (int i = 0; i < dots.Length; i++)
        {
            dots[i].Object.SetActive(i < count);
            dots[i].Rect.AnchoredPosition = offset / 2 + direction * ((i - (count - 1) / 2f) * Gap);
        }
    }

    public void Show(Sprite dot)
    {
        foreach (var image in dots) image.Sprite = dot;
    }
}
