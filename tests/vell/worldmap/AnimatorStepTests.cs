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
    public void The_action_queue_waits_until_the_animator_has_reached_its_end_state(bool usesPlayStep)
    {
        Assert.False(Dispatch(Add(usesPlayStep)));
        test.RunSeconds(.15);
        Assert.Equal((true, "Opening"), (queue.IsExecuting, gate.CurrentState()));
        test.RunSeconds(.3);
        Assert.Equal((false, "Wide"), (queue.IsExecuting, gate.CurrentState()));
    }

    [Fact]
    public void The_action_queue_does_not_wait_for_an_animator_that_cannot_reach_its_end_state()
    {
        Assert.True(Dispatch(Add(usesPlayStep: true, endState: "Elsewhere")));

        var step = Add(usesPlayStep: true);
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
    public void Without_a_queue_the_animator_goes_directly_to_its_end_state()
    {
        Add(usesPlayStep: false).DispatchEvent(NodeDispatchTrigger.InitialState, null, null);
        test.Step();
        Assert.Equal((true, "Wide"), (gate.GetBool("Open"), gate.CurrentState()));
    }

    /// <returns>Whether the step was over at once.</returns>
    bool Dispatch(AnimatorStep step)
    {
        step.DispatchEvent(NodeDispatchTrigger.StateChange, queue, null);
        return !queue.IsExecuting;
    }

    AnimatorStep Add(bool usesPlayStep, string endState = "Wide")
    {
        AnimatorStep step = usesPlayStep
            ? test.Add<OnActionQueueAnimatorPlay>("Step", static step => step.startStateAnimated = "Opening")
            : test.Add<OnActionQueueAnimatorBool>("Step", static step => (step.boolName, step.setTo) = ("Open", true));
        (step.animator, step.endState) = (gate, endState);
        return step;
    }
}
