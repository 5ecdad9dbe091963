/*
 * Verifies how the responses on an object are run one after another. The helpers add responders,
 * segment creators and filters to one target object, and the order of those calls is the order of
 * the run. Emit starts a run through the factory from the container, and a shared log records what
 * happened. A pending segment holds up the run until the test ends it, unless the run is
 * concurrent, and a filter can end the run early.
 */
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class ResponseRunTests : IDisposable
{
    /// <summary>A response that calls a function of the test when it is run, by a call of <see cref="DispatchEvent"/>.</summary>
    sealed class Responder : Component, IActionResponder
    {
        public Action<IVantrelWrapper?> Act = null!;

        public void DispatchEvent(IVantrelWrapper? payload) => Act(payload);
    }

    /// <summary>A response that takes time. Only the segment that it creates may run, not its own <see cref="DispatchEvent"/>.</summary>
    sealed class SegmentCreator : Component, IQueueSegmentCreator, IActionResponder
    {
        public TestSegment Segment = null!;

        public IQueueSegment RequestQueueSegment(IVantrelWrapper? payload) => Segment;
        public void DispatchEvent(IVantrelWrapper? payload) => throw new InvalidOperationException("a creator is no responder");
    }

    /// <summary>Decides whether the responses after it run. It is a response itself, which only runs if it passes.</summary>
    sealed class Filter : Component, IActionResponseFilter, IActionResponder
    {
        public Action<string> AddToLog = null!;
        public bool Passes;

        public Task<bool> CheckPassesFilter(CancellationToken cancellation, IVantrelWrapper? payload)
        {
            // The two entries tell the two roles apart: "asked" for the decision and "told" for
            // the response that follows if the filter passes.
            AddToLog("asked");
            return Task.FromResult(Passes);
        }

        public void DispatchEvent(IVantrelWrapper? payload) => AddToLog("told");
    }

    readonly TestWorld test = new();
    readonly SceneObject target;
    readonly List<string> log = [];

    public ResponseRunTests()
    {
        test.Scene.Container.Install<ActionResponderSystemBaseInstaller>();
        target = test.Scene.Create("Target");
    }

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Ignores the payload and only logs its name, so the log shows which responders were reached
    /// and when.
    /// </summary>
    void AddResponder(string name) => target.Add<Responder>(responder => responder.Act = _ => log.Add(name));

    /// <summary>
    /// The segment is returned so that a test can resolve or reject it later. Until then it remains
    /// pending.
    /// </summary>
    TestSegment AddSegment(string name)
    {
        var segment = new TestSegment(name, log);
        target.Add<SegmentCreator>(creator => creator.Segment = segment);
        return segment;
    }

    void AddFilter(bool passes) => target.Add<Filter>(filter => (filter.AddToLog, filter.Passes) = (log.Add, passes));

    void Emit(bool concurrently = false) =>
        test.Scene.Container.Resolve<ActionResponseSceneObjectFactory>()
            .EmitResponse(target, responderExtras: null, queueSegmentExtras: null, concurrently);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Responses_run_immediately_up_to_the_first_pending_segment_and_continue_when_it_ends(bool rejected)
    {
        AddResponder("a");
        var segment = AddSegment("b");
        AddResponder("c");

        Emit();
        Assert.Equal(["a", "b starts"], log);
        // A rejected segment is treated like a finished one: "c" runs in both cases, within this
        // very call.
        if (rejected) segment.Finished.Reject(null);
        else segment.Finished.Resolve();
        Assert.Equal(["a", "b starts", "c"], log);
    }

    [Fact]
    public void A_response_that_was_destroyed_in_the_meantime_is_skipped()
    {
        var segment = AddSegment("a");
        AddResponder("b");
        AddResponder("c");
        Emit();
        // Index 0 is "b", because "a" is a SegmentCreator and not a Responder. It is destroyed
        // while the run waits for "a", so the run has to check a response just before it uses it.
        target.GetAll<Responder>()[0].Destroy();
        segment.Finished.Resolve();
        Assert.Equal(["a starts", "c"], log);
    }

    [Fact]
    public void A_filter_that_does_not_pass_ends_the_run_but_not_its_concurrent_segments()
    {
        var segment = AddSegment("a");
        AddFilter(passes: true);
        AddFilter(passes: false);
        AddResponder("never");

        // As the run is concurrent, it goes on to the filters while "a" is still pending. The
        // first filter passes and is asked and told; the second is only asked, and neither its own
        // response nor "never" runs.
        Emit(concurrently: true);
        Assert.Equal(["a starts", "asked", "told", "asked"], log);
        Assert.True(segment.Finished.IsPending());
    }

    [Fact]
    public void Stopping_a_run_of_responses_stops_its_pending_segment_and_finishes_the_run()
    {
        // Stopping the segment also resolves its promise, which would normally let the run
        // continue with "never". A stopped run must not do so, yet it has to report itself as
        // finished, so that whatever waits for it can go on.
        AddSegment("a").FinishesWhenStopped = true;
        AddResponder("never");
        var run = test.Scene.Container.Resolve<ActionResponseSceneObjectFactory>()
            .CreateQueueSegment(target, responderExtras: null, queueSegmentExtras: null, concurrently: false);

        run.StartSegment();
        Assert.True(run.SegmentFinished.IsPending());
        run.StopSegment();
        Assert.Equal(["a starts", "a stops"], log);
        Assert.True(run.SegmentFinished.IsResolved());
    }

    [Fact]
    public void An_object_destroyed_while_a_segment_is_pending_runs_no_further_responses()
    {
        var segment = AddSegment("a");
        AddResponder("never");

        Emit();
        // Destroying the target ends the waiting run, so resolving the segment has no further
        // effect. A new run on the destroyed object does nothing and doesn't throw.
        target.Destroy();
        segment.Finished.Resolve();
        Emit();
        Assert.Equal(["a starts"], log);
    }

    [Fact]
    public void An_exception_in_a_response_ends_the_run_and_is_logged_instead_of_thrown()
    {
        test.ExpectsErrors = true;
        target.Add<Responder>(responder => responder.Act = _ => throw new FormatException());
        AddResponder("never");

        // Returns normally although the response throws. The run is given up at that point, so the
        // log stays empty and the exception is found among the logged entries.
        Emit();
        Assert.Empty(log);
        Assert.Contains(test.Entries, entry => entry.Error is FormatException);
    }

    [Fact]
    public void A_dispatcher_runs_the_responses_of_its_own_object_with_the_payload()
    {
        int receivedNumber = 0;
        // Writes the number from the payload to a local variable that the event handler below
        // reads as well, which makes the order of the two visible.
        target.Add<Responder>(responder => responder.Act = payload => payload!.TryResolve(out receivedNumber));
        var dispatcher = test.Scene.Container.Instantiator.AddComponent<BaseDispatcher>(target);
        dispatcher.OnDispatch += () => log.Add($"announced before {receivedNumber}");

        // An authored list may contain empty entries. The event is raised before the responses run, so the number is still 0.
        new List<BaseDispatcher?> { null, dispatcher }.Dispatch(new BasicActionResponse<int>(5));
        Assert.Equal(["announced before 0"], log);
        Assert.Equal(5, receivedNumber);
    }

    [Fact]
    public void With_a_ParallelEnqueuingService_several_runs_play_concurrently()
    {
        var parallel = new ParallelEnqueuingService();
        // The service is bound before the first run. The second Emit starts its own run although
        // the first is still waiting for "a", which gives the two starts in the log, and ClearAll
        // then reaches both runs.
        test.Scene.Container.Bind<IParallelEnqueuingService>().ToInstance(parallel);
        AddSegment("a").FinishesWhenStopped = true;

        Emit();
        Emit();
        // Both runs use the same segment. Stopping it for the first run finishes it, so there is nothing left to stop for the second one.
        parallel.ClearAll();
        Assert.Equal(["a starts", "a starts", "a stops"], log);
    }
}
