namespace Kestra.Vantrel;

/// <summary>The button templates for one kind of shop entry.</summary>
public sealed class ShopButtonTemplateConfiguration
{
    public SceneObject? Regular;
    public SceneObject? Small;

    /// <summary>If null, <see cref="Regular"/> is used.</summary>
    public SceneObject? Highlighted;

    /// <summary>Has no fallback.</summary>
    public SceneObject? HighlightedSmall;
}
