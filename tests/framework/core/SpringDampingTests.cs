/*
 * Checks the damping functions and the damper objects built for positions and numbers. The
 * functions take the velocity by reference and update it, so a caller must keep it between steps,
 * while the dampers hold their own state. The long runs simulate fixed time steps and check limits
 * on the way as well as the final value.
 */
using Kestra.Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class SpringDampingTests
{
    /// <summary>
    /// In the first case 2 * 0.1 = 0.2 is covered. In the second no time passes, so nothing moves
    /// and the velocity becomes 0. In the third the target is reached at once, even without elapsed
    /// time.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 2, .1, .2, 2)]
    [InlineData(0, 1, 2, 0, 0, 0)]
    [InlineData(0, 1, 0, 0, 1, 0)] // a maximum speed of 0 means no limit
    public void Without_smoothing_a_damper_moves_as_far_as_its_maximum_speed_allows(
        float current, float target, float maxSpeed, float deltaTime, float expected, float expectedVelocity)
    {
        // A leftover velocity that each case must overwrite.
        float velocity = 5;
        Assert.Equal(expected, SpringDamping.SmoothFloat(current, target, ref velocity, smoothTime: 0, maxSpeed, deltaTime), 5);
        Assert.Equal(expectedVelocity, velocity, 5);
    }

    [Fact]
    public void A_smoothed_value_reaches_its_target_without_overshoot_and_within_the_speed_limit()
    {
        const float MaxSpeed = 5, DeltaTime = .02f, Tolerance = .001f;
        var position = new PositionSpringDamper { Target = new(3, 4, 0), SmoothTime = .3f, MaxSpeed = MaxSpeed };
        // At -200 per second the first step of 0.02 seconds alone could cover 4 of the 10 units,
        // so this start provokes an overshoot.
        var number = new NumberSpringDamper { Target = -10, SmoothTime = .3f, Velocity = -200 };
        float distance = position.Target.Length();
        for (int i = 0; i < 200; i++)
        {
            float newDistance = Vector3.Distance(position.Update(DeltaTime), position.Target);
            // The distance may shrink by at most 5 * 0.02 = 0.1 per step and must not grow.
            Assert.InRange(newDistance, distance - MaxSpeed * DeltaTime - Tolerance, distance + Tolerance);
            distance = newDistance;
            Assert.True(number.Update(DeltaTime) >= -10);
        }
        Assert.Equal(0, distance, 3);
        Assert.Equal(-10, number.Current, 3);
    }

    [Fact]
    public void An_angle_turns_the_shorter_way()
    {
        float velocity = 0;
        // From 350 to 10 the shorter way is +20. The result is 370 and is not wrapped back to 10.
        Assert.Equal(370, SpringDamping.SmoothAngle(current: 350, target: 10, ref velocity, smoothTime: 0, maxSpeed: 0, deltaTime: .1f));
    }

    [Fact]
    public void A_spring_swings_around_its_target_and_settles()
    {
        const float Target = 1;
        float value = 0, velocity = 0, highest = 0;
        for (int i = 0; i < 1000; i++)
        {
            value = SpringDamping.OscSpringDamp(value, Target, ref velocity, oscFrequency: 2, oscHalflife: .2f, deltaTime: .01f);
            highest = Math.Max(highest, value);
        }
        // The peak must pass the target of 1 but stay below 2, which a swing without damping would
        // reach.
        Assert.InRange(highest, 1.1f, 1.9f);
        Assert.Equal(Target, value, 3);
    }
}
