namespace Vell.Engine;

/// <summary>
/// How a widget answers a finger: it gives way, springs back, and shakes its head when it must not be used. Whoever else moves or scales
/// it meanwhile is respected.
/// </summary>
sealed class TouchMotion(Transform target)
{
    const float PressTime = .06f, PressedSize = .96f, ReleaseTime = .18f, Overshoot = 1.04f, ShakeTime = .32f, ShakeWidth = 14;

    bool isPressed, isScaling, isShaking;
    float scalingTime, shakingTime, from = 1, size = 1;
    Vector3 restScale, shownScale, restPlace, shownPlace;

    public void Press() => Begin(pressed: true);
    public void Release() => Begin(pressed: false);

    public void Shake()
    {
        if (!isShaking) restPlace = shownPlace = target.LocalPosition;
        isShaking = true;
        shakingTime = 0;
    }

    public void Advance(float seconds)
    {
        if (isScaling) AdvanceScale(seconds);
        if (isShaking) AdvanceShake(seconds);
    }

    /// <summary>Back to rest at once.</summary>
    public void Stop()
    {
        if (size != 1) Scale(1);
        if (isShaking) MoveBy(0);
        isPressed = isScaling = isShaking = false;
        from = size = 1;
    }

    void Begin(bool pressed)
    {
        if (isPressed == pressed) return;
        if (size == 1) restScale = shownScale = target.LocalScale;
        (isPressed, isScaling, scalingTime, from) = (pressed, true, 0, size);
    }

    void AdvanceScale(float seconds)
    {
        scalingTime += seconds;
        float progress = Math.Min(1, scalingTime / (isPressed ? PressTime : ReleaseTime));
        Scale(isPressed ? Mix(from, PressedSize, progress) : Spring(progress));
        isScaling = progress < 1;
    }

    float Spring(float progress)
    {
        const float Top = .5f;
        if (progress < Top) return Mix(from, Overshoot, 1 - (1 - progress / Top) * (1 - progress / Top));
        float back = (progress - Top) / (1 - Top);
        return Mix(Overshoot, 1, back * back * (3 - 2 * back));
    }

    void AdvanceShake(float seconds)
    {
        shakingTime += seconds;
        float left = Math.Max(0, 1 - shakingTime / ShakeTime);
        MoveBy(left * ShakeWidth * MathF.Sin(shakingTime / ShakeTime * 6 * MathF.PI));
        isShaking = left > 0;
    }

    void Scale(float value)
    {
        size = value;
        if (target.LocalScale != shownScale) restScale = target.LocalScale;
        target.LocalScale = shownScale = restScale * value;
    }

    void MoveBy(float x)
    {
        if (target.LocalPosition != shownPlace) restPlace = target.LocalPosition;
        target.LocalPosition = restPlace + new Vector3(x, 0, 0);
        shownPlace = target.LocalPosition;
    }

    static float Mix(float a, float b, float amount) => a + (b - a) * amount;
}
