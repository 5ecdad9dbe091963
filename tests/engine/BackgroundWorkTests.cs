/*
 * Checks that one step of a test world waits for running background tasks, and resumes their
 * callers in the order in which the tasks were started, not the order in which they finish.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests;

public class BackgroundWorkTests
{
    [Fact]
    public void A_stepped_world_waits_for_background_tasks_and_completes_them_in_starting_order()
    {
        using var test = new TestWorld();
        var log = new List<string>();
        RunAndLog("slow", milliseconds: 60);
        RunAndLog("quick", milliseconds: 0);
        // The quick task may have failed by now, but its caller must not resume before the step.
        Assert.Empty(log);

        test.Step();

        // The slow task needs 60 milliseconds and still comes first, because it was started first.
        Assert.Equal(["slow", "quick failed"], log);

        // A task without a delay fails, so that the test covers both outcomes.
        async void RunAndLog(string name, int milliseconds)
        {
            try
            {
                await test.World.RunInBackground(async () =>
                {
                    await Task.Delay(milliseconds);
                    return milliseconds > 0 ? milliseconds : throw new IOException();
                });
                log.Add(name);
            }
            catch (IOException)
            {
                log.Add(name + " failed");
            }
        }
    }
}
