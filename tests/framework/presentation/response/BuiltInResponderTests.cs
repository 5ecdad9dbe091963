/*
 * Exercises the ready-made dispatchers and responders together with real components in a test
 * world. Most tests put the component under test on the same object as a Counter, whose count then
 * shows how often the responses ran. Private settings are written by reflection through SetFields,
 * or come from a JSON template in one test. Dispatchers depend on the test to advance frames or
 * time, while responders and sequences are called directly and act at once.
 */
using System.Reflection;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class BuiltInResponderTests : IDisposable
{
    /// <summary>A response that counts how often it is run, by a call of <see cref="DispatchEvent"/>.</summary>
    sealed class Counter : Component, IActionResponder
    {
        public int Count;

        public void DispatchEvent(IVantrelWrapper? payload) => Count++;
    }

    /// <summary>
    /// Returns its steps without running them. The base class turns them into one segment, which
    /// adds to the log only once it is started.
    /// </summary>
    sealed class ThreeSteps(List<string> log) : ResponderSpawnMultipleSequencesBase
    {
        protected override IEnumerable<IQueueSegment?> GenerateQueueSegments(out IVantrelWrapper? segmentPayload, IVantrelWrapper? payload)
        {
            segmentPayload = null;
            // A null segment is skipped.
            return [Step(1), null, Step(2), Step(3)];
        }

        ActionSegment Step(int step) => new(() => log.Add($"{step}"), QueueSegmentInfo.Default);
    }

    readonly TestWorld test = new();
    readonly Counter counter;

    public BuiltInResponderTests()
    {
        test.Scene.Container.Install<ActionResponderSystemBaseInstaller>();
        counter = test.Add<Counter>();
    }

    public void Dispose() => test.Dispose();

    /// <summary>Sets private fields that otherwise come from a template file.</summary>
    static T SetFields<T>(T component, params ReadOnlySpan<(string Field, object Value)> authoredFields)
    {
        // DeclaredOnly limits the search to fields that T itself declares, so a field of a base
        // class isn't found. An unknown name makes GetField return null and the test fails here,
        // which means that names must match the component's spelling exactly.
        foreach (var (field, value) in authoredFields)
            typeof(T).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly)!
                .SetValue(component, value);
        return component;
    }

    /// <summary>
    /// The component shares the object of the counter because a dispatcher runs the responses on
    /// its own object. Its fields are set after it was added but before the test runs the first
    /// frame.
    /// </summary>
    T AddBesideCounter<T>(params ReadOnlySpan<(string Field, object Value)> authoredFields) where T : Component =>
        SetFields(test.Scene.Container.Instantiator.AddComponent<T>(counter.Object), authoredFields);

    [Fact]
    public void DispatcherOnEnable_runs_the_responses_as_often_as_configured()
    {
        AddBesideCounter<DispatcherOnEnable>(("numberOfRepititions", 3));
        test.Step();
        Assert.Equal(3, counter.Count);

        // Enabling the object again dispatches another three times without a frame in between,
        // hence 3 + 3 = 6.
        counter.Object.SetActive(false);
        counter.Object.SetActive(true);
        Assert.Equal(6, counter.Count);
    }

    // By default, the time is random between 0.5 and 1 seconds.
    [Theory]
    [InlineData(RefreshTimerMode.OncePerEnable, 1, 1)]
    [InlineData(RefreshTimerMode.Always, 10, 20)]
    public void DispatcherOnTimer_runs_the_responses_within_its_range_of_time(RefreshTimerMode mode, int minCount, int maxCount)
    {
        AddBesideCounter<DispatcherOnTimer>(("refreshMode", mode));
        // 0.45 seconds is below the shortest delay of 0.5, so nothing may have run yet. After
        // 10.45 seconds in total, a repeating timer has fired at least 10 times (delays of 1
        // second) and at most 20 times (10.45 / 0.5 = 20.9), while the other mode stays at 1.
        test.RunSeconds(0.45);
        Assert.Equal(0, counter.Count);
        test.RunSeconds(10);
        Assert.InRange(counter.Count, minCount, maxCount);
    }

    [Fact]
    public void A_component_switched_by_a_responder_is_restored_when_the_action_in_the_payload_ends()
    {
        var switchedComponent = test.Add<Counter>();
        // Reversed, so it disables the component instead of enabling it.
        var responder = SetFields(
            new EnableComponentOnAction(), ("Component", switchedComponent), ("ReversePolarity", true), ("RevertOnExit", true));
        var action = new Deferred();

        // Without a payload there is no action to wait for, so the component simply stays
        // disabled.
        responder.DispatchEvent(extras: null);
        Assert.False(switchedComponent.Enabled);
        responder.DispatchEvent(new BasicActionResponse<Deferred>(action));
        // A rejected action counts as ended just like a resolved one. The component becomes
        // enabled again even though it was already disabled when this second dispatch came.
        action.Reject(null);
        Assert.True(switchedComponent.Enabled);
    }

    [Fact]
    public void Responses_from_a_template_file_run_when_its_object_is_enabled()
    {
        // The upper limit isn't included, so the random number is always 3.
        test.World.Resources = new(new TestContent(("Effects/Gate.json", """
            {
              "type": "DispatcherOnEnable",
              "components": [
                { "type": "ResponderSetBlackBoardRandomNumberString", "blackBoardID": "n", "minInt": 3, "maxInt": 4 },
                { "type": "EnableComponentOnAction", "object": "Light" }
              ],
              "children": [{ "name": "Light", "active": false }]
            }
            """)));
        // The copy is enabled on the next frame, which triggers the dispatcher at its root. One
        // response stores the number as the text "3", the other activates the child that the
        // template leaves inactive.
        var gate = test.Scene.Container.Instantiator.Copy("Effects/Gate");
        test.Step();
        Assert.Equal("3", test.Scene.Container.Resolve<BlackBoard>().Retrieve<string>("n"));
        Assert.True(gate.Transform.Find("Light")!.Object.IsActive);
    }

    [Fact]
    public void Several_generated_sequences_play_in_order()
    {
        var log = new List<string>();
        var steps = new ThreeSteps(log);
        counter.Object.Add(steps);
        // Requesting the segment only prepares the sequences, as the empty log shows. Each step
        // finishes as soon as it has run, so a single StartSegment plays through to the end.
        var segment = steps.RequestQueueSegment(extras: null);
        Assert.Empty(log);

        segment.StartSegment();
        Assert.Equal(["1", "2", "3"], log);
        Assert.True(segment.SegmentFinished.IsResolved());
    }
}
