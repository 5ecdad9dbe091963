/// <summary>What becomes of the calls to <see cref="Snitch"/>.</summary>
public enum SnitchLevel
{
    /// <summary>Pass every call on to the log.</summary>
    LooseLips = 0,

    /// <summary>Drop every call, before its text is made.</summary>
    TightLips = 1,
}

/// <summary>The game's diagnostic output.</summary>
public static class Snitch
{
    /// <summary>Gets what is logged on this thread: kind, message or exception, and the object it speaks of.</summary>
    [ThreadStatic] public static Action<string, object?, object?>? Sink;

    public static SnitchLevel SnitchLevel { get; private set; }

    public static void SetSnitchLevel(SnitchLevel newSnitchLevel) => SnitchLevel = newSnitchLevel;

    public static void Log(object? message, object? context = null) => Write("Log", message, context);
    public static void Log(Func<object?> del, object? context = null) => Write("Log", del, context);
    public static void LogWarning(object? message, object? context = null) => Write("Warning", message, context);
    public static void LogWarning(Func<object?> del, object? context = null) => Write("Warning", del, context);
    public static void LogError(object? message, object? context = null) => Write("Error", message, context);
    public static void LogError(Func<object?> del, object? context = null) => Write("Error", del, context);
    public static void LogException(Exception e, object? context = null) => Write("Exception", e, context);

    public static void LogColor(string color, object? message, object? context = null) =>
        Write("Log", () => $"<color={color}>{message}</color>", context);

    static void Write(string kind, object? message, object? context)
    {
        if (SnitchLevel != SnitchLevel.LooseLips) return;
        Sink?.Invoke(kind, message is Func<object?> del ? del() : message, context);
    }
}
