using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public sealed class AnimatorStepTests : IDisposable
{
    static readonly StateMachine machine = new StateMachine("Gate")
        .Bool("Open")
        .State("Shut", new Clip(1))
        .State("Opening", new Clip(.2f))
        .State("Wide", new Clip(1))
        .Transition("Shut", "Opening", .05f, Condition.True("Open"))
        .Transition("Opening", "Wide", .05f, Condition.Played());

    readonly TestWorld test = new();
    readonly PriorityActionQueue queue = new();
    readonly Animator gate;

    public AnimatorStepTests() => gate = test.Add<Animator>("Gate", static animator => animator.Machine = machine);

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_map_waits_until_the_animator_has_arrived(bool plays)
    {
        Assert.False(Dispatch(Add(plays)));
        test.Seconds(.15);
        Assert.Equal((true, "Opening"), (queue.IsExecuting, gate.CurrentState()));
        test.Seconds(.3);
        Assert.Equal((false, "Wide"), (queue.IsExecuting, gate.CurrentState()));
    }

    [Fact]
    public void Nobody_waits_for_an_animator_that_cannot_arrive()
    {
        Assert.True(Dispatch(Add(plays: true, endState: "Elsewhere")));

        var step = Add(plays: true);
        Dispatch(step);
        gate.Object.SetActive(false);
        test.Step();
        Assert.False(queue.IsExecuting);
        Assert.True(Dispatch(step));

        gate.Object.SetActive(true);
        Dispatch(step);
        step.Object.SetActive(false);
        Assert.False(queue.IsExecuting);
    }

    [Fact]
    public void What_nobody_watches_is_shown_at_its_end()
    {
        Add(plays: false).DispatchEvent(NodeDispatchTrigger.InitialState, null, null);
        test.Step();
        Assert.Equal((true, "Wide"), (gate.GetBool("Open"), gate.CurrentState()));
    }

    /// <returns>Whether the step was over at once.</returns>
    bool Dispatch(AnimatorStep step)
    {
        step.DispatchEvent(NodeDispatchTrigger.StateChange, queue, null);
        return !queue.IsExecuting;
    }

    AnimatorStep Add(bool plays, string endState = "Wide")
    {
        AnimatorStep step = plays
            ? test.Add<OnActionQueueAnimatorPlay>("Step", static step => step.startStateAnimated = "Opening")
            : test.Add<OnActionQueueAnimatorBool>("Step", static step => (step.boolName, step.setTo) = ("Open", true));
        (step.animator, step.endState) = (gate, endState);
        return step;
    }
}
