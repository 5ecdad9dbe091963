namespace Vell.Engine;

/// <summary>
/// Marks a class of assets that bundles may contain. All other classes, and templates with their components, only come with the program:
/// downloaded content may choose values, but never change what the program does.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LiveContentAttribute : Attribute;
