/*
 * Checks small helpers that have little to do with each other: base conversion, random IDs, time
 * windows, frame rate, screenshots, the Snitch log and the choice of a screen resolution. Each
 * test has its own TestWorld, which supplies frames where they are needed and collects log entries
 * in Entries.
 */
using Kestra.Vantrel.Util;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class UtilityTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The pairs lie at the points where the number of digits changes: 35 is the last number with
    /// one digit, and 1295 = 36 * 36 - 1 the last with two. Decoding gets lower-case text, so it
    /// must ignore case.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(35, "Z")]
    [InlineData(36, "10")]
    [InlineData(1295, "ZZ")]
    [InlineData(long.MaxValue, "1Y2P0IJ32E8E7")]
    public void Numbers_survive_encoding_and_decoding_in_base_36(long number, string text)
    {
        Assert.Equal(text, Bases.Encode(number, Bases.Base36Characters));
        Assert.Equal(number, Bases.Decode(text.ToLowerInvariant(), Bases.Base36Characters));
    }

    [Fact]
    public void Encoding_a_negative_number_or_decoding_invalid_text_throws()
    {
        Assert.StartsWith("input cannot be negative", Assert.Throws<ArgumentOutOfRangeException>(() => Bases.Encode(-1, "01")).Message);
        Assert.Throws<FormatException>(() => Bases.Decode("1-2", Bases.Base36Characters));
        // long.MaxValue has 13 digits and begins with 1, so this row of Zs does not fit into a
        // long.
        Assert.Throws<OverflowException>(() => Bases.Decode("ZZZZZZZZZZZZZZ", Bases.Base36Characters));
    }

    [Fact]
    public void Random_IDs_use_all_base_36_characters()
    {
        // With evenly drawn characters, the chance that a given one is missing from 2000 is
        // (35/36)^2000, which is practically 0.
        string id = IdGeneration.GenerateRandomAlphaNumericId(2000);
        Assert.Equal(Bases.Base36Characters, string.Concat(id.Distinct().Order()));
    }

    [Theory]
    [InlineData(TimeWindow.BoundsType.StartToEnd, "0 1 2 3 4", "1 2 3")]
    [InlineData(TimeWindow.BoundsType.AfterStart, "0 1 4", "1 4")]
    [InlineData(TimeWindow.BoundsType.BeforeEnd, "0 3 4", "0 3")]
    [InlineData(TimeWindow.BoundsType.Always, "0 4", "0 4")]
    public void A_time_window_includes_its_start_and_end(TimeWindow.BoundsType bounds, string days, string expected)
    {
        var start = new DateTime(2030, 1, 1);
        var window = new TimeWindow { Bounds = bounds, StartDateTime = start.AddDays(1), EndDateTime = start.AddDays(3) };
        Assert.Equal(expected, string.Join(' ', days.Split(' ').Where(day => window.DateTimeFallsWithinWindow(start.AddDays(int.Parse(day))))));
    }

    [Fact]
    public void The_average_frame_rate_is_updated_at_intervals()
    {
        var tracker = world.Add<PerformanceTracker>();
        // After .4 seconds the average still has its initial value of 60. After .6 seconds it has
        // been updated to 1 / .1 = 10, so the interval ends between the two.
        world.Step(4, .1);
        Assert.Equal(60, tracker.AverageFPS);
        world.Step(2, .1);
        Assert.Equal(10, tracker.AverageFPS, 3);
    }

    [Fact]
    public void Screenshots_are_saved_under_the_next_free_number()
    {
        var folder = Directory.CreateTempSubdirectory();
        var frame = new RenderFrame();
        string ScreenshotPath(int number) => Path.Combine(folder.FullName, "screenshots", $"Screenshot_{number}.png");
        world.World.Device = new(folder.FullName);
        world.Add<ScreenshotTool>();
        var input = new InputState();
        input.KeysPressed.Add(Key.K);
        for (int i = 0; i < 2; i++)
        {
            world.World.Frame(.1, input, frame);
            // The pressed key makes the frame ask for a capture. The test answers in place of a
            // renderer, with an image of one pixel. In the second round number 1 is taken, so the
            // file gets number 2.
            frame.Capture!(new Screenshot(1, 1, [1, 2, 3, 255]));
        }

        Assert.True(File.Exists(ScreenshotPath(1)) && File.Exists(ScreenshotPath(2)));
        folder.Delete(true);
    }

    [Fact]
    public void At_level_TightLips_no_message_is_built_and_a_destroyed_object_is_not_logged_as_context()
    {
        var destroyed = world.Scene.Create("gone");
        destroyed.Destroy();

        Snitch.LogColor("lime", "text", destroyed);
        Snitch.LogWarning(() => "built", world.Scene);
        Snitch.SetSnitchLevel(SnitchLevel.TightLips);
        // The function throws if it is called, so the test passes only if the level is checked
        // before the message is built.
        Snitch.LogError(() => throw new FormatException());

        Assert.Equal([new(LogType.Log, "<color=lime>text</color>", null, null), new(LogType.Warning, "built", null, world.Scene)], world.Entries);
    }

    [Fact]
    public void The_log_filters_entries_by_level_and_accepts_them_from_other_threads()
    {
        Snitch.SetLoggingLevel(LogType.Warning);
        Assert.Equal(LogType.Warning, Snitch.LogType);
        Snitch.Log("filtered");
        var thread = new Thread(() => Snitch.LogWarning("from a thread"));
        thread.Start();
        // Waits for the thread, so that its entry has arrived before the entries are checked.
        thread.Join();
        Assert.Equal("from a thread", Assert.Single(world.Entries).Text);
    }

    [Fact]
    public void Log_entries_have_a_stack_trace_when_it_is_enabled()
    {
        Snitch.SetStackTraceLoggingLevel(StackTraceLogType.ScriptOnly);
        Snitch.Log("traced");
        // A level of null turns logging off, so only the first entry remains.
        Snitch.SetLoggingLevel(null);
        Snitch.Log("off");
        Assert.Null(Snitch.LogType);
        Assert.Contains(nameof(Log_entries_have_a_stack_trace_when_it_is_enabled), Assert.Single(world.Entries).StackTrace);
    }

    [Fact]
    public void Devices_with_little_memory_use_a_lower_resolution()
    {
        float memory = Device.SystemMemoryMegabytes;
        // The first argument is the limit up to which memory counts as little. Here it equals the
        // memory of the device, so both sides shrink to three quarters: 843.75 and 1651.5, rounded
        // to 844 and 1652. A limit 1 lower keeps the full size.
        Assert.Equal(new ScreenInfo(844, 1652), new ResolutionBasedOnSystemMemoryService(memory, new(1125, 2202)).TargetScreenResolution);
        Assert.Equal(new ScreenInfo(1125, 2202), new ResolutionBasedOnSystemMemoryService(memory - 1, new(1125, 2202)).TargetScreenResolution);
    }
}
