namespace Vell.Framework.Core;

/// <summary>
/// Writes diagnostic output to <see cref="Vell.Engine.Log.Current"/>, but only while that isn't silenced; direct entries are logged even then.
/// For messages that are expensive to build, pass a function.
/// </summary>
public static class Snitch
{
    public static SnitchLevel SnitchLevel => EngineLog.IsSilenced ? SnitchLevel.TightLips : SnitchLevel.LooseLips;

    /// <summary>The least severe type of message that is logged. Null while the log is off.</summary>
    public static LogType? LogType => EngineLog is { IsEnabled: true } log ? log.Filter : null;

    static Log EngineLog => Vell.Engine.Log.Current;

    public static void SetSnitchLevel(SnitchLevel newSnitchLevel) =>
        EngineLog.IsSilenced = newSnitchLevel != SnitchLevel.LooseLips;

    /// <summary>Logs only messages that are at least this severe. Null turns the log off.</summary>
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
        if (EngineLog is { IsSilenced: false } log) log.Write($"{message}", context.IfAlive());
    }

    public static void Log(Func<object?> createMessage, object? context = null)
    {
        if (EngineLog is { IsSilenced: false } log) log.Write($"{createMessage()}", context.IfAlive());
    }

    /// <param name="color">A name or code that the log's colour tag understands.</param>
    public static void LogColor(string color, object? message, object? context = null)
    {
        if (EngineLog is { IsSilenced: false } log) log.Write($"<color={color}>{message}</color>", context.IfAlive());
    }

    public static void LogWarning(object? message, object? context = null)
    {
        if (EngineLog is { IsSilenced: false } log) log.Warning($"{message}", context.IfAlive());
    }

    public static void LogWarning(Func<object?> createMessage, object? context = null)
    {
        if (EngineLog is { IsSilenced: false } log) log.Warning($"{createMessage()}", context.IfAlive());
    }

    public static void LogError(object? message, object? context = null)
    {
        if (EngineLog is { IsSilenced: false } log) log.Error($"{message}", context.IfAlive());
    }

    public static void LogError(Func<object?> createMessage, object? context = null)
    {
        if (EngineLog is { IsSilenced: false } log) log.Error($"{createMessage()}", context.IfAlive());
    }

    public static void LogException(Exception error, object? context = null)
    {
        if (EngineLog is { IsSilenced: false } log) log.Exception(error, context.IfAlive());
    }
}
