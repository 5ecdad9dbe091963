namespace Vell.Framework.Core;

/// <summary>The log of this thread's world, for code that also runs where there is none; its lines are dropped there.</summary>
static class PlatformLog
{
    public static void Write(string text) => Current?.Write(text);
    public static void Warning(string text) => Current?.Warning(text);
    public static void Error(string text) => Current?.Error(text);

    static Log? Current => World.HasCurrent ? World.Current.Log : null;
}
