namespace Vell.Game.Menu;

/// <summary>One face of something that changes its look by a wipe; what lies on it keeps its place.</summary>
public sealed class WipeFace : Component
{
    [Authored] public UIRect Content = null!;

    /// <param name="amount">The part of the width that shows, from 0 to 1.</param>
    /// <param name="fromRight">On which side that part lies.</param>
    public void Show(float amount, bool fromRight = false)
    {
        Object.SetActive(amount > 0);
        if (amount <= 0) return;
        var window = (UIRect)Transform;
        float left = fromRight ? 1 - amount : 0;
        (window.AnchorMin, window.AnchorMax) = (new(left, 0), new(left + amount, 1));
        (Content.AnchorMin, Content.AnchorMax) = (new(-left / amount, 0), new((1 - left) / amount, 1));
    }
}
