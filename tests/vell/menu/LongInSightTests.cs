/*
 * Checks that a Sway component and an endlessly turning animator don't freeze or stutter after the
 * world has run for two weeks.
 */
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class LongInSightTests
{
    static readonly StateMachine wheel = new StateMachine("Wheel").State("Turns", new Clip(1, loops: true).Turn("", (0, 0), (1, 360, Ease.Linear)));

    [Fact]
    public void What_moves_for_ever_still_moves_in_every_frame_after_weeks()
    {
        using var test = new TestWorld();
        Transform[] moving = [test.Add<Sway>().Transform, test.Add<Animator>(prepare: static turning => (turning.Machine, turning.IsUnscaled) = (wheel, true)).Transform];
        test.Step(seconds: TimeSpan.FromDays(14).TotalSeconds);
        for (int i = 0; i < 30; i++)
        {
            // The angles are read anew in each round, so every frame is compared with the one
            // directly before it, and a single standstill fails the test.
            float[] before = Angles();
            test.Step();
            Assert.All(Angles().Zip(before), static angle => Assert.NotEqual(angle.First, angle.Second));
        }

        float[] Angles() => Array.ConvertAll(moving, static part => part.LocalEulerAngles.Z);
    }
}
