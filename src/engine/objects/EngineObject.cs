using System.Diagnostics.CodeAnalysis;

namespace Vell.Engine;

/// <summary>Base class of everything that can be destroyed: scene objects and their components.</summary>
public abstract class EngineObject
{
    /// <summary>Whether the object has been destroyed. True from the call of Destroy on, although the last callbacks only run at the end of the frame.</summary>
    public bool IsDestroyed { get; internal set; }

    /// <summary>The copy of this object, while the tree that contains it is being copied.</summary>
    internal EngineObject? FreshCopy;
}

public static class EngineObjectExtensions
{
    /// <summary>
    /// Whether a reference is neither null nor destroyed. Works on any reference, including interfaces. Comparing with null isn't enough,
    /// because a destroyed component isn't null.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this object? anything) =>
        anything is EngineObject engineObject ? !engineObject.IsDestroyed : anything != null;

    /// <summary>Returns the object itself, or null if it has been destroyed, for use with <c>?.</c> and <c>??</c>.</summary>
    public static T? IfAlive<T>(this T? anything) where T : class => anything.IsAlive() ? anything : null;
}
