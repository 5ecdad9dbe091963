namespace Vell.Engine;

/// <summary>
/// Sorting layers by name; a later one is drawn over the earlier. Between <see cref="UI"/> and <see cref="Overlay"/> is room for the layers
/// that a game gives its screens.
/// </summary>
public static class SortingLayers
{
    public const int Background = -1, Default = 0, Foreground = 1, Effects = 2, UI = 3, Overlay = 100;

    static readonly (string Name, int Layer)[] all =
    [
        (nameof(Background), Background), (nameof(Default), Default), (nameof(Foreground), Foreground), (nameof(Effects), Effects), (nameof(UI), UI), (nameof(Overlay), Overlay),
    ];

    /// <summary>The layer's number; an unknown name gives "Default".</summary>
    public static int Find(string name) => Array.Find(all, layer => layer.Name == name).Layer;
    public static string NameOf(int number) => Array.FindLast(all, layer => layer.Layer <= number).Name ?? nameof(Background);
}
