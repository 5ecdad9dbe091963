/*
 * Checks how long steps that move an animator keep the action queue busy. AddStep creates one of
 * two kinds of step for the same gate, and Dispatch sends it an event with the queue and tells
 * whether the queue was idle right afterwards. The tests then let time pass or deactivate objects,
 * and compare the queue with the animator's state.
 */
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public sealed class AnimatorStepTests : IDisposable
{
    /// <summary>
    /// Setting "Open" leads from "Shut" to "Opening", and "Wide" follows by itself once the clip of
    /// .2 seconds has played. The machine is shared by the tests, but each test has its own
    /// animator.
    /// </summary>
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
        Assert.False(Dispatch(AddStep(usesPlayStep)));
        // After .15 seconds the clip of .2 is still playing. The .3 seconds that follow make .45
        // in all, more than the clip and both transitions of .05 together.
        test.RunSeconds(.15);
        Assert.True(queue.IsExecuting);
        Assert.Equal("Opening", gate.CurrentState());
        test.RunSeconds(.3);
        Assert.False(queue.IsExecuting);
        Assert.Equal("Wide", gate.CurrentState());
    }

    [Fact]
    public void The_action_queue_does_not_wait_for_an_animator_that_cannot_reach_its_end_state()
    {
        // The machine has no state of this name, so the step must end at once instead of waiting
        // forever.
        Assert.True(Dispatch(AddStep(usesPlayStep: true, endState: "Elsewhere")));

        var step = AddStep(usesPlayStep: true);
        Dispatch(step);
        // Switching off the animator in the middle of the animation frees the queue by the next
        // step. While it is off, a new dispatch ends at once.
        gate.Object.SetActive(false);
        test.Step();
        Assert.False(queue.IsExecuting);
        Assert.True(Dispatch(step));

        gate.Object.SetActive(true);
        Dispatch(step);
        // Switching off the step itself frees the queue immediately, without a step of the world.
        step.Object.SetActive(false);
        Assert.False(queue.IsExecuting);
    }

    [Fact]
    public void Without_a_queue_the_animator_goes_directly_to_its_end_state()
    {
        AddStep(usesPlayStep: false).DispatchEvent(NodeDispatchTrigger.InitialState, actionQueue: null, payload: null);
        // A single step is far shorter than the clip, so reaching "Wide" shows that "Opening"
        // wasn't played through.
        test.Step();
        Assert.True(gate.GetBool("Open"));
        Assert.Equal("Wide", gate.CurrentState());
    }

    /// <returns>Whether the step was over at once.</returns>
    bool Dispatch(AnimatorStep step)
    {
        step.DispatchEvent(NodeDispatchTrigger.StateChange, queue, payload: null);
        return !queue.IsExecuting;
    }

    /// <summary>Adds a step that opens the gate.</summary>
    /// <param name="usesPlayStep">Whether the step plays the animation itself, instead of setting the parameter that starts it.</param>
    AnimatorStep AddStep(bool usesPlayStep, string endState = "Wide")
    {
        // Both kinds end in the same state. The first names the state to play, and the second sets
        // "Open" and leaves the rest to the machine's transitions.
        AnimatorStep step = usesPlayStep
            ? test.Add<OnActionQueueAnimatorPlay>("Step", static step => step.startStateAnimated = "Opening")
            : test.Add<OnActionQueueAnimatorBool>("Step", static step => (step.boolName, step.setTo) = ("Open", true));
        (step.animator, step.endState) = (gate, endState);
        return step;
    }
}
