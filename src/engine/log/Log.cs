namespace Vell.Engine;

public enum LogType { Error, Assert, Warning, Log, Exception }

/// <summary>One line of the log with the object it speaks of.</summary>
public readonly record struct LogEntry(LogType Type, string Text, Exception? Error, object? Context);

/// <summary>The world's log. It writes nowhere by itself: whoever wants the lines adds a sink.</summary>
public sealed class Log
{
    public bool IsEnabled { get; set; } = true;

    /// <summary>The least urgent type that gets through; exceptions always do.</summary>
    public LogType Filter { get; set; } = LogType.Log;

    public event Action<LogEntry>? OnEntry;

    public void Write(string text, object? context = null) => Add(new(LogType.Log, text, null, context));
    public void Warning(string text, object? context = null) => Add(new(LogType.Warning, text, null, context));
    public void Error(string text, object? context = null) => Add(new(LogType.Error, text, null, context));
    public void Assertion(string text, object? context = null) => Add(new(LogType.Assert, text, null, context));
    public void Exception(Exception error, object? context = null) =>
        Add(new(LogType.Exception, $"{error.GetType().Name}: {error.Message}", error, context));

    void Add(in LogEntry entry)
    {
        if (!IsEnabled || entry.Type != LogType.Exception && entry.Type > Filter) return;
        OnEntry?.Invoke(entry);
    }
}
