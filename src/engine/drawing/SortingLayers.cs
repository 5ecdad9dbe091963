namespace Vell.Engine;

/// <summary>Sorting layers by name; a later one is drawn over the earlier.</summary>
public static class SortingLayers
{
    static readonly string[] names = ["Background", "Default", "Foreground", "Effects", "UI", "Overlay"];

    public const int Background = -1, Default = 0, Foreground = 1, Effects = 2, UI = 3, Overlay = 4;

    /// <summary>The layer's number; an unknown name gives "Default".</summary>
    public static int Find(string name) => Array.IndexOf(names, name) is var i and >= 0 ? i - 1 : Default;
    public static string NameOf(int layer) => names[Math.Clamp(layer + 1, 0, names.Length - 1)];
}
