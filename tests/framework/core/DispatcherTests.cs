/*
 * Tests the queue that defers actions to a later point, first by running it by hand and then as
 * part of a scene, where stepping the world runs it.
 */
using Kestra.Vantrel.Util.Dispatcher;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class DispatcherTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void Posted_actions_run_in_order_and_those_after_a_throwing_one_run_in_the_next_frame()
    {
        var log = new List<string>();
        var dispatcher = new Dispatcher();
        // Invoke only queues an action. InvokePending runs the queue, normally once per frame.
        dispatcher.Invoke(() => dispatcher.Invoke(() => log.Add("posted while running")));
        dispatcher.Invoke(() => log.Add("first"));
        dispatcher.InvokePending();
        // An action posted during a run joins the end of the queue and still runs in the same
        // call.
        Assert.Equal(["first", "posted while running"], log);

        dispatcher.Invoke(() => throw new FormatException());
        dispatcher.Invoke(() => log.Add("next frame"));
        Assert.Throws<FormatException>(dispatcher.InvokePending);
        // The exception ended the run before "next frame". The throwing action has left the queue,
        // or the next call would throw again.
        Assert.Equal(2, log.Count);
        dispatcher.InvokePending();
        Assert.Equal("next frame", log[^1]);
    }

    [Fact]
    public void An_installed_dispatcher_runs_its_work_in_the_next_frame()
    {
        int runCount = 0;
        test.World.Scenes.Register(new("Start", _ => { }) { Install = container => container.Install<DispatcherInstaller>() });
        var start = test.World.Scenes.Load("Start");

        start.Container.Resolve<IDispatcher>().Invoke(() => runCount++);
        // The second frame shows that an action isn't repeated.
        test.Step(2);

        Assert.Equal(1, runCount);
    }
}
