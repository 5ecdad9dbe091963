/*
 * Lets a Sway component and a looping state machine run for 14 days in one step and then compares
 * their angles frame by frame.
 */
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class EndlessAnimationTests
{
    /// <summary>Turns its object once a second.</summary>
    static readonly StateMachine wheel = new StateMachine("Wheel").State("Turns", new Clip(1, loops: true).Turn("", (0, 0), (1, 360, Ease.Linear)));

    [Fact]
    public void Endless_animations_still_move_in_every_frame_after_two_weeks()
    {
        using var test = new TestWorld();
        Transform[] movingParts = [test.Add<Sway>().Transform, test.Add<Animator>(prepare: static animator => (animator.Machine, animator.IsUnscaled) = (wheel, true)).Transform];
        // These are 1,209,600 seconds. A float of that size can only change in steps of 0.125, too
        // coarse for the time of single frames.
        test.Step(seconds: TimeSpan.FromDays(14).TotalSeconds);
        for (int i = 0; i < 30; i++)
        {
            float[] anglesBefore = Angles();
            test.Step();
            Assert.All(Angles().Zip(anglesBefore), static angle => Assert.NotEqual(angle.First, angle.Second));
        }

        float[] Angles() => Array.ConvertAll(movingParts, static part => part.LocalEulerAngles.Z);
    }
}
