using System.Diagnostics;

namespace Vell.Engine;

public enum LogType { Error, Assert, Warning, Log, Exception }

/// <summary>Whether entries of a type carry the calls that led to them, and those with their places in the source.</summary>
public enum StackTraceLogType { None, ScriptOnly, Full }

/// <summary>One line of the log with the object it speaks of.</summary>
public readonly record struct LogEntry(LogType Type, string Text, Exception? Error, object? Context, string? StackTrace = null);

/// <summary>The world's log. It writes nowhere by itself: whoever wants the lines adds a sink. Usable from any thread.</summary>
public sealed class Log
{
    // Flows into the tasks and threads that the world's own thread starts, where no world is current.
    static readonly AsyncLocal<Log?> ambient = new();
    static readonly Log nowhere = new();

    readonly StackTraceLogType[] stackTraces = new StackTraceLogType[Enum.GetValues<LogType>().Length];

    /// <summary>The log of the world that the calling code works for.</summary>
    public static Log Current
    {
        get => World.HasCurrent ? World.Current.Log : ambient.Value ?? nowhere;
        internal set => ambient.Value = value;
    }

    public bool IsEnabled { get; set; } = true;

    /// <summary>Callers that ask it drop their lines before they build them; the engine's own get through.</summary>
    public bool IsSilenced { get; set; }

    /// <summary>The least urgent type that gets through; exceptions always do.</summary>
    public LogType Filter { get; set; } = LogType.Log;

    public event Action<LogEntry>? OnEntry;

    public void Write(string text, object? context = null) => Add(new(LogType.Log, text, null, context));
    public void Warning(string text, object? context = null) => Add(new(LogType.Warning, text, null, context));
    public void Error(string text, object? context = null) => Add(new(LogType.Error, text, null, context));
    public void Exception(Exception error, object? context = null) =>
        Add(new(LogType.Exception, $"{error.GetType().Name}: {error.Message}", error, context));

    public void SetStackTraceLogType(LogType type, StackTraceLogType stackTrace) => stackTraces[(int)type] = stackTrace;

    void Add(LogEntry entry)
    {
        if (!IsEnabled || entry.Type != LogType.Exception && entry.Type > Filter) return;
        var stackTrace = stackTraces[(int)entry.Type];
        if (stackTrace != StackTraceLogType.None)
            entry = entry with { StackTrace = new StackTrace(2, fNeedFileInfo: stackTrace == StackTraceLogType.Full).ToString() };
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
                    // There is no second log to tell. A full disk behind the error output ends nothing.
                }
            }
        }
    }
}
