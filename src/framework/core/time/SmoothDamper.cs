namespace Kestra.Vantrel.Util;

/// <summary>Moves a value one step towards its target. The velocity is carried over from step to step.</summary>
public delegate T SpringDampingFunction<T>(
    T current, T target, ref T currentVelocity, float smoothTime, float maxSpeed, float deltaTime);

/// <summary>A value that follows its target smoothly. Each <see cref="Update"/> moves it one step.</summary>
public class SmoothDamper<T>(SpringDampingFunction<T> smoothDampFunction) where T : struct
{
    T velocity;

    public T Velocity { get => velocity; set => velocity = value; }
    public T Current { get; set; }
    public T Target { get; set; }

    /// <summary>Unlimited if 0 or less.</summary>
    public float MaxSpeed { get; set; }

    /// <summary>If 0 or less, the value isn't smoothed: only <see cref="MaxSpeed"/> limits its change.</summary>
    public float SmoothTime { get; set; }

    public T Update(float deltaTime) => Current = smoothDampFunction(Current, Target, ref velocity, SmoothTime, MaxSpeed, deltaTime);
}

public class NumberSpringDamper() : SmoothDamper<float>(SpringDamping.SmoothFloat);

/// <summary>For angles in degrees, which turn the shorter way. Not used by the game.</summary>
public class AngleSpringDamper() : SmoothDamper<float>(SpringDamping.SmoothAngle);

public class PositionSpringDamper() : SmoothDamper<Vector3>(SpringDamping.SmoothVector3);
