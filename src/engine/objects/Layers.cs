namespace Vell.Engine;

/// <summary>The visual layers by name. A camera's mask has one bit for each layer. Objects in <see cref="Hidden"/> are left out by all cameras of their scene.</summary>
public static class Layers
{
    static readonly string[] names = ["Default", "UI", "Cell", "Tile", "Battle", "Map", "Overlay", "Hidden", "Sparks", "Space"];

    public const int Default = 0, UI = 1, Cell = 2, Tile = 3, Battle = 4, Map = 5, Overlay = 6, Hidden = 7, Sparks = 8, Space = 9;
    public const uint Everything = uint.MaxValue;

    /// <summary>Returns the layer's number, or -1 if the name is unknown.</summary>
    public static int Find(string name) => Array.IndexOf(names, name);
    public static uint Mask(params ReadOnlySpan<int> layers)
    {
        uint mask = 0;
        foreach (int layer in layers) mask |= 1u << layer;
        return mask;
    }
}
