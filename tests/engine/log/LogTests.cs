/*
 * Checks that an exception in one log listener reaches neither the caller of Write nor keeps the
 * entry from the next listener.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Logs;

public class LogTests
{
    [Fact]
    public void A_failing_log_listener_stops_neither_the_caller_nor_the_other_listeners()
    {
        using var test = new TestWorld();
        var texts = new List<string>();
        // Added first, so that it throws before the other listener has had its turn.
        test.World.Log.OnEntry += static _ => throw new IOException("the disk is full");
        test.World.Log.OnEntry += entry => texts.Add(entry.Text);

        test.World.Log.Write("hello");

        Assert.Equal(["hello"], texts);
    }
}
