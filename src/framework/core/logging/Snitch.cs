namespace Vell.Framework.Core;

/// <summary>
/// The game's diagnostic output: one switch in front of the world's log. Messages that cost something to build are given as functions.
/// </summary>
public static class Snitch
{
    static volatile SnitchLevel snitchLevel;

    public static SnitchLevel SnitchLevel => snitchLevel;

    /// <summary>The least urgent type that the log lets through; none while it is off.</summary>
    public static LogType? LogType => EngineLog is { IsEnabled: true } log ? log.Filter : null;

    static Log EngineLog => Vell.Engine.Log.Current;

    public static void SetSnitchLevel(SnitchLevel newSnitchLevel) => snitchLevel = newSnitchLevel;

    /// <summary>Lets through what is at least as urgent; null turns the log off.</summary>
    public static void SetLoggingLevel(LogType? logType)
    {
        if (logType is { } filter) EngineLog.Filter = filter;
        EngineLog.IsEnabled = logType.HasValue;
    }

    public static void SetStackTraceLoggingLevel(StackTraceLogType logType)
    {
        foreach (var type in Enum.GetValues<LogType>()) EngineLog.SetStackTraceLogType(type, logType);
    }

    public static void Log(object? message, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Write($"{message}", context.IfAlive());
    }

    public static void Log(Func<object?> del, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Write($"{del()}", context.IfAlive());
    }

    /// <param name="color">A name or code that the log's colour tag understands.</param>
    public static void LogColor(string color, object? message, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Write($"<color={color}>{message}</color>", context.IfAlive());
    }

    public static void LogWarning(object? message, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Warning($"{message}", context.IfAlive());
    }

    public static void LogWarning(Func<object?> del, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Warning($"{del()}", context.IfAlive());
    }

    public static void LogError(object? message, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Error($"{message}", context.IfAlive());
    }

    public static void LogError(Func<object?> del, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Error($"{del()}", context.IfAlive());
    }

    public static void LogException(Exception e, object? context = null)
    {
        if (snitchLevel == SnitchLevel.LooseLips) EngineLog.Exception(e, context.IfAlive());
    }
}
