namespace Kestra.Vantrel;

/// <summary>The templates of one kind of entry.</summary>
public sealed class ShopButtonTemplateConfiguration
{
    public SceneObject? Regular;
    public SceneObject? Small;

    /// <summary>Null: as regular.</summary>
    public SceneObject? Highlighted;
    public SceneObject? HighlightedSmall;
}
