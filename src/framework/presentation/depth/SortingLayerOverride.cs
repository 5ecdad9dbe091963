namespace Vell.Framework.Presentation;

/// <summary>Sets the layer of all depth canvases in the container in which it is bound.</summary>
public sealed class SortingLayerOverride(int layer)
{
    public int Layer { get; set; } = layer;
}
