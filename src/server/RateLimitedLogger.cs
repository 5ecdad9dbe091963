/*
 * Log first asks TryCountEntry for a place in the current minute, then builds one text from the
 * message and its chain of exceptions and passes it to the wrapped logger. The count is shared by
 * all threads under a lock. Dropped entries are only reported once an entry arrives in a later
 * minute.
 */
using System.Text;
using Microsoft.Extensions.Logging;

namespace Vell.Server;

/// <summary>
/// A logger for messages that any client can cause. It shortens entries, replaces control characters so that clients can't forge lines, and
/// limits the number of entries per minute.
/// </summary>
sealed class RateLimitedLogger(ILogger logger, TimeProvider clock) : ILogger
{
    const int MaxTextLength = 500, MaxEntriesPerMinute = 60;

    readonly Lock countLock = new();
    long countedMinute;
    int count;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => logger.BeginScope(state);

    public bool IsEnabled(LogLevel level) => logger.IsEnabled(level);

    public void Log<TState>(LogLevel level, EventId id, TState state, Exception? error, Func<TState, Exception?, string> format)
    {
        // The level is checked first, so disabled entries don't use up the limit.
        if (!IsEnabled(level) || !TryCountEntry(out int omittedCount)) return;
        if (omittedCount > 0) logger.LogWarning("{Count} earlier messages were left out, because there were too many", omittedCount);
        var text = new StringBuilder(Clean(format(state, null)));
        for (var cause = error; cause != null; cause = cause.InnerException)
            text.Append('\n').Append(cause.GetType()).Append(": ").Append(Clean(cause.Message)).Append('\n').Append(cause.StackTrace);
        // The exception is already in the text; passing it on would print its message uncleaned.
        logger.Log(level, id, text.ToString(), exception: null, static (text, _) => text);
    }

    bool TryCountEntry(out int omittedCount)
    {
        omittedCount = 0;
        long currentMinute = (long)clock.GetElapsedTime(0).TotalMinutes;
        lock (countLock)
        {
            if (currentMinute != countedMinute)
            {
                // After 75 entries in the counted minute, 15 were omitted.
                omittedCount = Math.Max(0, count - MaxEntriesPerMinute);
                (countedMinute, count) = (currentMinute, 0);
            }
            // Refused entries are counted too, which gives the omitted number later.
            return ++count <= MaxEntriesPerMinute;
        }
    }

    static string Clean(string text)
    {
        // The suffix comes on top, so the result has up to 504 characters.
        string start = text.Length <= MaxTextLength ? text : text[..MaxTextLength] + " ...";
        return string.Create(start.Length, start, static (destination, text) =>
        {
            for (int i = 0; i < text.Length; i++) destination[i] = char.IsControl(text[i]) || text[i] is '\u2028' or '\u2029' ? ' ' : text[i];
        });
    }
}
