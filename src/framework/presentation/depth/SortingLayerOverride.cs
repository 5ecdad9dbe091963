namespace Vell.Framework.Presentation;

/// <summary>Bound in a context, it puts all depth canvases there on one layer.</summary>
public sealed class SortingLayerOverride(int layer)
{
    public int Layer { get; set; } = layer;
}
