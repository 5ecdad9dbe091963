namespace Vell.Game.Menu;

/// <summary>One face of an object that changes its look by a wipe. The content stays in place while its visible part changes.</summary>
public sealed class WipeFace : Component
{
    [Authored] public UIRect Content = null!;

    /// <param name="amount">The visible part of the width, between 0 and 1.</param>
    /// <param name="fromRight">Whether the right part is visible instead of the left.</param>
    public void Show(float amount, bool fromRight = false)
    {
        Object.SetActive(amount > 0);
        if (amount <= 0) return;
        var visiblePart = (UIRect)Transform;
        float left = fromRight ? 1 - amount : 0;
        (visiblePart.AnchorMin, visiblePart.AnchorMax) = (new(left, 0), new(left + amount, 1));
        // Anchors beyond the visible part keep the content at the full width and in place.
        (Content.AnchorMin, Content.AnchorMax) = (new(-left / amount, 0), new((1 - left) / amount, 1));
    }
}
