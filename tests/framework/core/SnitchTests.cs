using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

/// <summary>Tests <see cref="Snitch"/>, through which the code writes to the log of the world.</summary>
public sealed class SnitchTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void At_level_TightLips_no_message_is_built_and_a_destroyed_object_is_not_logged_as_context()
    {
        var destroyedObject = test.Scene.Create("gone");
        destroyedObject.Destroy();

        Snitch.LogColor("lime", "text", destroyedObject);
        Snitch.LogWarning(() => "built", test.Scene);
        Snitch.SetSnitchLevel(SnitchLevel.TightLips);
        Snitch.LogError(() => throw new FormatException());

        Assert.Equal(
            [
                new(LogType.Log, "<color=lime>text</color>", Error: null, Context: null),
                new(LogType.Warning, "built", Error: null, Context: test.Scene),
            ], test.Entries);
    }

    [Fact]
    public void The_log_filters_entries_by_level_and_accepts_them_from_other_threads()
    {
        // Unlike the snitch level, which turns all messages on or off, this is the least severe type that is logged.
        Snitch.SetLoggingLevel(LogType.Warning);
        Assert.Equal(LogType.Warning, Snitch.LogType);
        Snitch.Log("filtered");
        var thread = new Thread(() => Snitch.LogWarning("from a thread"));
        thread.Start();
        thread.Join();
        Assert.Equal("from a thread", Assert.Single(test.Entries).Text);
    }

    [Fact]
    public void Log_entries_have_a_stack_trace_when_it_is_enabled()
    {
        Snitch.SetStackTraceLoggingLevel(StackTraceLogType.Calls);
        Snitch.Log("traced");
        // Null turns the log off.
        Snitch.SetLoggingLevel(null);
        Snitch.Log("off");
        Assert.Null(Snitch.LogType);
        Assert.Contains(nameof(Log_entries_have_a_stack_trace_when_it_is_enabled), Assert.Single(test.Entries).StackTrace);
    }
}
