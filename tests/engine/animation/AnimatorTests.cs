using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    // Clips last 1, .5 and .25 seconds. Their keys are (time, value), and moves are relative to the original position. The part "" is the animated
    // object itself, "Body" its child.
    static readonly StateMachine panel = new StateMachine("Panel")
        .Bool("Active").Trigger("Bounce")
        .State("Off", new Clip(1).Move("", (0, new Vector2(0, -60))))
        .State("On", new Clip(.5f).Move("", (0, Vector2.Zero)))
        .State("Bouncing", new Clip(.25f).Scale("Body", (0, 1), (.125f, 2, Ease.Linear), (.25f, 1, Ease.Linear)))
        .Transition("Off", "On", duration: .2f, Condition.True("Active"))
        .Transition("On", "Off", duration: .2f, Condition.False("Active"))
        .Transition("On", "Bouncing", duration: 0, Condition.Triggered("Bounce"))
        .Transition("Bouncing", "On", duration: 0, Condition.Played());

    readonly TestWorld test = new();
    readonly Animator animator;
    readonly Transform body;

    public AnimatorTests()
    {
        animator = test.Add<Animator>(prepare: a => a.Machine = panel);
        body = animator.Object.CreateChild("Body").Transform;
        animator.Transform.LocalPosition = new(5, 10, 0);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_old_state_stays_current_until_the_transition_has_ended()
    {
        animator.SetBool("Active", true);
        Assert.False(animator.IsInTransition());
        // The first frame starts the transition, the second one plays half of it: 30 of the 60 units remain.
        test.Step(2, seconds: .1);
        Assert.True(animator.IsInTransition());
        Assert.True(animator.IsInState("Off"));
        Assert.Equal(10 - 30, animator.Transform.LocalPosition.Y, 3);

        test.Step(seconds: .1);
        Assert.True(animator.IsInState("On"));
        Assert.Equal(new Vector3(5, 10, 0), animator.Transform.LocalPosition);
    }

    [Fact]
    public void Values_that_a_clip_sets_by_code_are_blended_during_a_transition()
    {
        animator.Machine = new StateMachine("Shade").Trigger("Opens")
            .State("Shut", new Clip(1).Set<Transform>("Body", SetHeight, (0, 1)))
            .State("Free", new Clip(1).Set<Transform>("Body", SetHeight, (0, 0)))
            .Transition("Shut", "Free", duration: .2f, Condition.Triggered("Opens"));
        test.Step(seconds: .1);
        animator.SetTrigger("Opens");
        // The first frame starts the transition, the second one plays half of it.
        test.Step(2, seconds: .1);
        Assert.Equal(.5f, body.LocalPosition.Y, 3);

        static void SetHeight(Transform part, float height) => part.LocalPosition = new(0, height, 0);
    }

    [Fact]
    public void Normalised_time_keeps_counting_past_1_and_a_trigger_fires_only_once()
    {
        animator.Play("On");
        animator.SetBool("Active", true);
        // One second is twice the length of the clip.
        test.Step(10, seconds: .1);
        Assert.Equal(2, animator.NormalizedTime(), 3);

        animator.SetTrigger("Bounce");
        test.Step(seconds: .01);
        Assert.True(animator.IsInState("Bouncing"));
        test.Step(seconds: .125);
        Assert.Equal(2, body.LocalScale.X, 3);
        // Long enough for a second bounce to begin, if the trigger were still set.
        test.Step(3, seconds: .1);
        Assert.True(animator.IsInState("On"));
        Assert.Equal(1, body.LocalScale.X, 3);
    }

    [Fact]
    public void A_pause_stops_only_animators_that_run_on_game_time_and_unknown_names_are_ignored()
    {
        test.World.Time.Scale = 0;
        test.Step(5, seconds: .1);
        Assert.Equal(0, animator.NormalizedTime());
        animator.IsUnscaled = true;
        test.Step(5, seconds: .1);
        Assert.Equal(.5f, animator.NormalizedTime(), 3);

        animator.SetFloat("Nothing", 1);
        animator.Play("Nowhere");
        Assert.True(animator.IsInState("Off"));
    }
}
