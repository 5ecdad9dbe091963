/*
 * Checks that the rate-limited logger replaces line breaks, limits the volume and reports what it
 * dropped. What it forwards arrives in this class's own Log method, which stores the formatted
 * text in a list, and a manual clock lets a minute pass without waiting. The test framework
 * creates a new instance for each test, so they share neither list nor clock.
 */
using Microsoft.Extensions.Logging;

namespace Vell.Server.Tests;

/// <summary>The test class is also the logger to which the rate-limited one forwards its entries.</summary>
public class RateLimitedLoggerTests : ILogger
{
    readonly ManualClock clock = new();
    readonly List<string> entries = [];

    [Fact]
    public void Players_can_neither_forge_log_lines_nor_flood_the_log()
    {
        var logger = new RateLimitedLogger(this, clock);
        for (int i = 0; i < 1000; i++) logger.LogError(new IOException("c\rd"), "{Text}", "a\nb" + new string('x', 100_000));

        // Line breaks are replaced by spaces.
        Assert.All(entries, static entry => Assert.StartsWith("a bxx", entry));
        Assert.EndsWith("System.IO.IOException: c d", entries[0].TrimEnd());
        // Far less than the 1000 entries of 100,000 characters each that were logged.
        Assert.InRange(entries.Count, 1, 200);
        Assert.InRange(entries.Sum(static entry => entry.Length), 1, 200_000);
    }

    [Fact]
    public void After_a_flood_the_log_continues_within_a_minute_and_says_how_much_it_left_out()
    {
        var logger = new RateLimitedLogger(this, clock);
        const int FloodLength = 100;
        for (int i = 0; i < FloodLength; i++) logger.LogError("flood");
        // Derived from what got through, so the test doesn't depend on the exact limit: if 10 of
        // the 100 entries arrived, the notice must say 90.
        int omitted = FloodLength - entries.Count;
        clock.Advance(TimeSpan.FromMinutes(1));
        logger.LogError("later");
        Assert.Equal([$"{omitted} earlier messages were left out, because there were too many", "later"], entries[^2..].Select(static entry => entry.TrimEnd()));
    }

    IDisposable? ILogger.BeginScope<TState>(TState state) => null;
    bool ILogger.IsEnabled(LogLevel level) => true;
    void ILogger.Log<TState>(LogLevel level, EventId id, TState state, Exception? error, Func<TState, Exception?, string> format) => entries.Add(format(state, error));
}
