namespace Vell.Engine;

/// <summary>
/// A group that fades and tints everything below it, and decides whether it can be used. These settings are independent of each other.
/// </summary>
public sealed class CanvasGroup : Component
{
    [Authored] public float Alpha = 1;

    /// <summary>A colour that multiplies all colours below, of texts and images alike. Its alpha counts, too.</summary>
    [Authored] public Color Tint = Color.White;

    /// <summary>Whether buttons and other widgets below it can be used. If not, they do nothing, but look as before.</summary>
    [Authored] public bool Interactable = true;

    /// <summary>Whether the graphics below it receive touches. If not, touches pass through to what lies behind.</summary>
    [Authored] public bool BlocksRaycasts = true;

    /// <summary>Whether the groups above have no effect here.</summary>
    [Authored] public bool IgnoresParents;

    internal Color FullTint => Tint.WithAlpha(Tint.A * Alpha);

    protected override void Activated() => Object.Group = this;
    protected override void Deactivated() => Object.Group = null;
}
