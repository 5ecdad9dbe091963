using System.Reflection;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class BuiltInResponderTests : IDisposable
{
    sealed class Counter : Component, IActionResponder
    {
        public int Count;
        public void DispatchEvent(IVantrelWrapper? provider) => Count++;
    }

    sealed class ThreeSteps(List<string> log) : ResponderSpawnMultipleSequencesBase
    {
        protected override IEnumerable<IQueueSegment?> GenerateQueueSegments(out IVantrelWrapper? queueSegmentExtras, IVantrelWrapper? extras)
        {
            queueSegmentExtras = null;
            return [Step(1), null, Step(2), Step(3)];
        }

        ActionSegment Step(int step) => new(() => log.Add($"{step}"), QueueSegmentInfo.Default);
    }

    readonly TestWorld world = new();
    readonly Counter counter;

    public BuiltInResponderTests()
    {
        world.Scene.Container.Install<ActionResponderSystemBaseInstaller>();
        counter = world.Add<Counter>();
    }

    public void Dispose() => world.Dispose();

    static T With<T>(T component, params ReadOnlySpan<(string Field, object Value)> authored)
    {
        foreach (var (field, value) in authored)
            typeof(T).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly)!
                .SetValue(component, value);
        return component;
    }

    T Add<T>(params ReadOnlySpan<(string Field, object Value)> authored) where T : Component =>
        With(world.Scene.Container.Instantiator.AddComponent<T>(counter.Object), authored);

    [Fact]
    public void DispatcherOnEnable_runs_the_responses_as_often_as_configured()
    {
        Add<DispatcherOnEnable>(("numberOfRepititions", 3));
        world.Step();
        Assert.Equal(3, counter.Count);

        counter.Object.SetActive(false);
        counter.Object.SetActive(true);
        Assert.Equal(6, counter.Count);
    }

    [Theory]
    [InlineData(RefreshTimerMode.OncePerEnable, 1, 1)]
    [InlineData(RefreshTimerMode.Always, 10, 20)]
    public void DispatcherOnTimer_runs_the_responses_within_its_range_of_time(RefreshTimerMode mode, int minimum, int maximum)
    {
        Add<DispatcherOnTimer>(("refreshMode", mode));
        world.RunSeconds(0.45);
        Assert.Equal(0, counter.Count);
        world.RunSeconds(10);
        Assert.InRange(counter.Count, minimum, maximum);
    }

    [Fact]
    public void A_component_switched_by_a_responder_is_restored_when_the_action_in_the_payload_ends()
    {
        var switched = world.Add<Counter>();
        var responder = With(new EnableComponentOnAction(), ("Component", switched), ("ReversePolarity", true), ("RevertOnExit", true));
        var action = new Deferred();

        responder.DispatchEvent(null);
        Assert.False(switched.Enabled);
        responder.DispatchEvent(new BasicActionResponse<Deferred>(action));
        action.Reject(null);
        Assert.True(switched.Enabled);
    }

    [Fact]
    public void Responses_from_a_template_file_run_when_its_object_is_enabled()
    {
        world.World.Resources = new(new TestContent(("Effects/Gate.json", """
            {
              "type": "DispatcherOnEnable",
              "components": [
                { "type": "ResponderSetBlackBoardRandomNumberString", "blackBoardID": "n", "minInt": 3, "maxInt": 4 },
                { "type": "EnableComponentOnAction", "object": "Light" }
              ],
              "children": [{ "name": "Light", "active": false }]
            }
            """)));
        var gate = world.Scene.Container.Instantiator.Copy("Effects/Gate");
        world.Step();
        Assert.Equal("3", world.Scene.Container.Resolve<BlackBoard>().Retrieve<string>("n"));
        Assert.True(gate.Transform.Find("Light")!.Object.IsActive);
    }

    [Fact]
    public void Several_generated_sequences_play_in_order()
    {
        var log = new List<string>();
        var steps = new ThreeSteps(log);
        counter.Object.Add(steps);
        var segment = steps.RequestQueueSegment(null);
        Assert.Empty(log);

        segment.StartSegment();
        Assert.Equal(["1", "2", "3"], log);
        Assert.True(segment.SegmentFinished.IsResolved());
    }
}
