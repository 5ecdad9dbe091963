using Microsoft.Extensions.Logging;

namespace Vell.Server.Tests;

public class RateLimitedLoggerTests : ILogger
{
    readonly List<string> entries = [];

    [Fact]
    public void Players_can_neither_forge_log_lines_nor_flood_the_log()
    {
        var logger = new RateLimitedLogger(this);
        for (int i = 0; i < 1000; i++) logger.LogError(new IOException("c\rd"), "{Text}", "a\nb" + new string('x', 100_000));

        Assert.InRange(entries.Count, 1, 200);
        // If a minute ends during the test, the log also says how many entries it left out.
        Assert.All(entries.Where(static entry => !entry.EndsWith("left out")), static entry => Assert.StartsWith("a bxx", entry));
        Assert.EndsWith("System.IO.IOException: c d", entries[0].TrimEnd());
        Assert.InRange(entries.Sum(static entry => entry.Length), 1, 200_000);
    }

    IDisposable? ILogger.BeginScope<TState>(TState state) => null;
    bool ILogger.IsEnabled(LogLevel level) => true;
    void ILogger.Log<TState>(LogLevel level, EventId id, TState state, Exception? error, Func<TState, Exception?, string> format) => entries.Add(format(state, error));
}
