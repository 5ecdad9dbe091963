using System.Text;
using Microsoft.Extensions.Logging;

namespace Vell.Server;

/// <summary>
/// For a log that anybody can make the server write to: each entry is short, nothing that a player sent can look like a line of its own, and
/// there are only so many in a minute.
/// </summary>
sealed class RateLimitedLogger(ILogger logger) : ILogger
{
    const int LongestText = 500, MostInAMinute = 60;

    readonly Lock counting = new();
    long minute;
    int count;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => logger.BeginScope(state);

    public bool IsEnabled(LogLevel level) => logger.IsEnabled(level);

    public void Log<TState>(LogLevel level, EventId id, TState state, Exception? error, Func<TState, Exception?, string> format)
    {
        if (!IsEnabled(level) || !TryCountEntry(out int leftOut)) return;
        if (leftOut > 0) logger.LogWarning("{Count} entries were left out", leftOut);
        var text = new StringBuilder(Clean(format(state, null)));
        for (var cause = error; cause != null; cause = cause.InnerException)
            text.Append('\n').Append(cause.GetType()).Append(": ").Append(Clean(cause.Message)).Append('\n').Append(cause.StackTrace);
        logger.Log(level, id, text.ToString(), null, static (text, _) => text);
    }

    bool TryCountEntry(out int leftOut)
    {
        leftOut = 0;
        long now = Environment.TickCount64 / 60_000;
        lock (counting)
        {
            if (now != minute)
            {
                leftOut = Math.Max(0, count - MostInAMinute);
                (minute, count) = (now, 0);
            }
            return ++count <= MostInAMinute;
        }
    }

    static string Clean(string text)
    {
        string start = text.Length <= LongestText ? text : text[..LongestText] + " ...";
        return string.Create(start.Length, start, static (clean, text) =>
        {
            for (int i = 0; i < text.Length; i++) clean[i] = char.IsControl(text[i]) || text[i] is '\u2028' or '\u2029' ? ' ' : text[i];
        });
    }
}
