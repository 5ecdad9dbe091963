using System.Diagnostics;

namespace Vell.Engine;

public enum LogType { Error, Assert, Warning, Log, Exception }

/// <summary>The part of the call stack that log entries of a type show: nothing, the calls, or the calls with their places in the source.</summary>
public enum StackTraceLogType { None, Calls, CallsWithPlaces }

/// <summary>An entry of the log, with the object that it is about.</summary>
public readonly record struct LogEntry(LogType Type, string Text, Exception? Error, object? Context, string? StackTrace = null);

/// <summary>
/// The world's log. It writes nowhere by itself: subscribe to <see cref="OnEntry"/> to output the entries. Can be used from any thread.
/// </summary>
public sealed class Log
{
    // Passed on to the tasks and threads that the world's own thread starts, where no world is current.
    static readonly AsyncLocal<Log?> logOfCallingTask = new();
    static readonly Log discardingLog = new();

    readonly StackTraceLogType[] stackTraces = new StackTraceLogType[Enum.GetValues<LogType>().Length];

    /// <summary>The log of the world that the calling code works for.</summary>
    public static Log Current
    {
        get => World.HasCurrent ? World.Current.Log : logOfCallingTask.Value ?? discardingLog;
        internal set => logOfCallingTask.Value = value;
    }

    public bool IsEnabled { get; set; } = true;

    /// <summary>
    /// Whether callers should log nothing, so that they needn't build their messages either. The log itself still accepts entries, such as
    /// the engine's own.
    /// </summary>
    public bool IsSilenced { get; set; }

    /// <summary>The least urgent type that is logged. Exceptions always are.</summary>
    public LogType Filter { get; set; } = LogType.Log;

    public event Action<LogEntry>? OnEntry;

    public void Write(string text, object? context = null) => Add(new(LogType.Log, text, null, context));
    public void Warning(string text, object? context = null) => Add(new(LogType.Warning, text, null, context));
    public void Error(string text, object? context = null) => Add(new(LogType.Error, text, null, context));
    public void Exception(Exception error, object? context = null) =>
        Add(new(LogType.Exception, $"{error.GetType().Name}: {error.Message}{NullFields.Explain(error, context)}", error, context));

    public void SetStackTraceLogType(LogType type, StackTraceLogType stackTrace) => stackTraces[(int)type] = stackTrace;

    void Add(LogEntry entry)
    {
        if (!IsEnabled || entry.Type != LogType.Exception && entry.Type > Filter) return;
        var stackTrace = stackTraces[(int)entry.Type];
        // Skips the two innermost calls, which belong to the log itself.
        if (stackTrace != StackTraceLogType.None)
            entry = entry with { StackTrace = new StackTrace(2, fNeedFileInfo: stackTrace == StackTraceLogType.CallsWithPlaces).ToString() };
        // Entries of several threads reach the listeners one after the other.
        lock (stackTraces)
        {
            foreach (var listener in Delegate.EnumerateInvocationList(OnEntry))
            {
                try
                {
                    listener(entry);
                }
                catch (Exception)
                {
                    // A failing listener can't be reported anywhere else, and it must not end the program.
                }
            }
        }
    }
}
