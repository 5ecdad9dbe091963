namespace Vell.Engine;

/// <summary>
/// The sorting layers by name. Higher ones are drawn over lower ones. The numbers between <see cref="UI"/> and <see cref="Overlay"/> are
/// free for the layers that a game gives its screens.
/// </summary>
public static class SortingLayers
{
    public const int Background = -1, Default = 0, Foreground = 1, Effects = 2, UI = 3, Overlay = 100;

    static readonly (string Name, int Layer)[] all =
    [
        (nameof(Background), Background), (nameof(Default), Default), (nameof(Foreground), Foreground), (nameof(Effects), Effects), (nameof(UI), UI), (nameof(Overlay), Overlay),
    ];

    /// <summary>Returns the layer's number. For an unknown name that is the one of "Default".</summary>
    public static int Find(string name) => Array.Find(all, layer => layer.Name == name).Layer;

    /// <summary>Returns the layer's name. For a number between two layers that is the name of the lower one.</summary>
    public static string NameOf(int number) => Array.FindLast(all, layer => layer.Layer <= number).Name ?? nameof(Background);
}
