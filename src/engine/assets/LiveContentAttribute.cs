namespace Vell.Engine;

/// <summary>
/// A class of assets that bundles may bring. All others, and templates with their components, come with the program only: what is
/// downloaded chooses values, never what the program does.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LiveContentAttribute : Attribute;
