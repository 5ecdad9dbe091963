namespace Kestra.Vantrel.Util;

/// <summary>Moves values smoothly towards their targets, at any frame rate.</summary>
public static class SpringDamping
{
    /// <summary>As the maximum speed: values may move as fast as they need to.</summary>
    public const float NoSpeedLimit = 0;

    const float Tau = MathF.PI * 2;
    const float Ln2 = 0.6931472f;

    /// <summary>Never overshoots. Without smoothing, the value reaches its target at once, as far as the speed limit allows.</summary>
    public static float SmoothFloat(
        float current, float target, ref float currentVelocity, float smoothTime, float maxSpeed, float deltaTime)
    {
        float change = target - current;
        if (smoothTime <= 0)
        {
            if (maxSpeed > 0) change = Math.Clamp(change, -maxSpeed * deltaTime, maxSpeed * deltaTime);
            currentVelocity = deltaTime == 0 ? 0 : 1 / deltaTime * change;
            return current + change;
        }

        float maxChange = maxSpeed > 0 ? maxSpeed * smoothTime : float.MaxValue;
        change = Math.Clamp(change, -maxChange, maxChange);
        var (distance, velocity) = CriticalSpring(-change, currentVelocity, smoothTime, deltaTime);
        float next = current + change + distance;
        bool overshoots = target > current ? next > target : next < target;
        currentVelocity = overshoots || float.IsNaN(velocity) ? 0 : velocity;
        return overshoots ? target : next;
    }

    public static float SmoothAngle(
        float current, float target, ref float currentVelocity, float smoothTime, float maxSpeed, float deltaTime) =>
        SmoothFloat(current, current + Angles.Delta(current, target), ref currentVelocity, smoothTime, maxSpeed, deltaTime);

    public static Vector3 SmoothVector3(
        Vector3 current, Vector3 target, ref Vector3 currentVelocity, float smoothTime, float maxSpeed, float deltaTime)
    {
        var change = target - current;
        if (smoothTime <= 0)
        {
            if (maxSpeed > 0) change = ClampLength(change, maxSpeed * deltaTime);
            currentVelocity = deltaTime == 0 ? Vector3.Zero : change * (1 / deltaTime);
            return current + change;
        }

        if (maxSpeed > 0) change = ClampLength(change, maxSpeed * smoothTime);
        var (x, velocityX) = CriticalSpring(-change.X, currentVelocity.X, smoothTime, deltaTime);
        var (y, velocityY) = CriticalSpring(-change.Y, currentVelocity.Y, smoothTime, deltaTime);
        var (z, velocityZ) = CriticalSpring(-change.Z, currentVelocity.Z, smoothTime, deltaTime);
        var next = current + change + new Vector3(x, y, z);
        bool overshoots = Vector3.Dot(target - current, next - target) > 0;
        currentVelocity = overshoots ? Vector3.Zero : new(velocityX, velocityY, velocityZ);
        return overshoots ? target : next;
    }

    /// <summary>A spring with the given number of oscillations per second, whose amplitude halves in each half-life.</summary>
    public static float OscSpringDamp(
        float current, float target, ref float velocity, float oscFrequency, float oscHalflife, float deltaTime)
    {
        var (damping, frequency) = Oscillation(oscFrequency, oscHalflife);
        return ZetaOmegaSpring(current, target, ref velocity, damping, frequency, deltaTime);
    }

    /// <inheritdoc cref="OscSpringDamp(float, float, ref float, float, float, float)"/>
    public static Vector2 OscSpringDamp(
        Vector2 current, Vector2 target, ref Vector2 velocity, float oscFrequency, float oscHalflife, float deltaTime)
    {
        var (damping, frequency) = Oscillation(oscFrequency, oscHalflife);
        return new(
            ZetaOmegaSpring(current.X, target.X, ref velocity.X, damping, frequency, deltaTime),
            ZetaOmegaSpring(current.Y, target.Y, ref velocity.Y, damping, frequency, deltaTime));
    }

    /// <inheritdoc cref="OscSpringDamp(float, float, ref float, float, float, float)"/>
    public static Vector3 OscSpringDamp(
        Vector3 current, Vector3 target, ref Vector3 velocity, float oscFrequency, float oscHalflife, float deltaTime)
    {
        var (damping, frequency) = Oscillation(oscFrequency, oscHalflife);
        return new(
            ZetaOmegaSpring(current.X, target.X, ref velocity.X, damping, frequency, deltaTime),
            ZetaOmegaSpring(current.Y, target.Y, ref velocity.Y, damping, frequency, deltaTime),
            ZetaOmegaSpring(current.Z, target.Z, ref velocity.Z, damping, frequency, deltaTime));
    }

    /// <summary>A spring with the given damping ratio and angular frequency. The implicit integration is stable even for long frames.</summary>
    public static float ZetaOmegaSpring(
        float current, float target, ref float velocity, float dampingRatio, float angularFrequency, float deltaTime)
    {
        float f = 1 + 2 * deltaTime * dampingRatio * angularFrequency;
        float a = angularFrequency * angularFrequency * deltaTime;
        float b = a * deltaTime;
        float k = 1 / (f + b);
        float next = k * (f * current + deltaTime * velocity + b * target);
        velocity = k * (velocity + a * (target - current));
        return next;
    }

    static (float Damping, float Frequency) Oscillation(float oscFrequency, float oscHalflife)
    {
        float frequency = oscFrequency * Tau;
        return (Ln2 / (frequency * oscHalflife), frequency);
    }

    /// <summary>The exact motion of a critically damped spring around 0.</summary>
    static (float Distance, float Velocity) CriticalSpring(float distance, float velocity, float smoothTime, float deltaTime)
    {
        // With this angular frequency, the value follows a steadily moving target with a delay of smoothTime.
        float omega = 2 / smoothTime;
        float decay = MathF.Exp(-omega * deltaTime);
        float pull = (velocity + omega * distance) * deltaTime;
        return ((distance + pull) * decay, (velocity - omega * pull) * decay);
    }

    static Vector3 ClampLength(Vector3 vector, float length) =>
        vector.LengthSquared() > length * length ? Vector3.Normalize(vector) * length : vector;
}
