using System.Diagnostics.CodeAnalysis;

namespace Vell.Engine;

/// <summary>Something that can be destroyed: a scene object or one of its components.</summary>
public abstract class EngineObject
{
    /// <summary>True from the destroy call on, though the disable and destroy callbacks run only at the end of the frame.</summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>Its counterpart, while a tree that it belongs to is being copied.</summary>
    internal EngineObject? FreshCopy;
}

public static class EngineObjectExtensions
{
    /// <summary>
    /// False for null and for anything destroyed. Works on any reference, interfaces included; a null test alone would take a
    /// destroyed component for a live one.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this object? anything) =>
        anything is EngineObject engineObject ? !engineObject.IsDestroyed : anything != null;

    /// <summary>The thing itself, or null once it is destroyed: for use with <c>?.</c> and <c>??</c>.</summary>
    public static T? IfAlive<T>(this T? anything) where T : class => anything.IsAlive() ? anything : null;
}
