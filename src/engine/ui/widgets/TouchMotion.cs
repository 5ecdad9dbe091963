namespace Vell.Engine;

/// <summary>
/// The animation of a widget under the finger: it shrinks, springs back, and shakes if it is disabled. Other code may move or scale the
/// widget meanwhile.
/// </summary>
sealed class TouchMotion(Transform target)
{
    /// <summary>Durations in seconds.</summary>
    const float PressTime = .06f, ReleaseTime = .18f, ShakeTime = .32f;

    /// <summary>Sizes as factors of the normal one.</summary>
    const float PressedSize = .96f, Overshoot = 1.04f;
    const float ShakeWidth = 14, ShakeSwings = 3;

    bool isPressed, isScaling, isShaking;
    float scalingTime, shakingTime, startSize = 1, size = 1;

    /// <summary>The scale and position without this animation, and those that it has set last.</summary>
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

    /// <summary>Ends all movement and returns to the normal size and place at once.</summary>
    public void Stop()
    {
        if (size != 1) Scale(1);
        if (isShaking) MoveBy(0);
        isPressed = isScaling = isShaking = false;
        startSize = size = 1;
    }

    void Begin(bool pressed)
    {
        if (isPressed == pressed) return;
        if (size == 1) restScale = shownScale = target.LocalScale;
        (isPressed, isScaling, scalingTime, startSize) = (pressed, true, 0, size);
    }

    void AdvanceScale(float seconds)
    {
        scalingTime += seconds;
        float progress = Math.Min(1, scalingTime / (isPressed ? PressTime : ReleaseTime));
        Scale(isPressed ? Mix(startSize, PressedSize, progress) : Spring(progress));
        isScaling = progress < 1;
    }

    float Spring(float progress)
    {
        // The fraction of the time after which the widget is largest.
        const float Top = .5f;
        if (progress < Top) return Mix(startSize, Overshoot, 1 - (1 - progress / Top) * (1 - progress / Top));
        float returnProgress = (progress - Top) / (1 - Top);
        return Mix(Overshoot, 1, returnProgress * returnProgress * (3 - 2 * returnProgress));
    }

    void AdvanceShake(float seconds)
    {
        shakingTime += seconds;
        float remaining = Math.Max(0, 1 - shakingTime / ShakeTime);
        MoveBy(remaining * ShakeWidth * MathF.Sin(shakingTime / ShakeTime * ShakeSwings * 2 * MathF.PI));
        isShaking = remaining > 0;
    }

    void Scale(float value)
    {
        size = value;
        // Other code has scaled the widget meanwhile.
        if (target.LocalScale != shownScale) restScale = target.LocalScale;
        target.LocalScale = shownScale = restScale * value;
    }

    void MoveBy(float x)
    {
        // Other code has moved the widget meanwhile.
        if (target.LocalPosition != shownPlace) restPlace = target.LocalPosition;
        target.LocalPosition = restPlace + new Vector3(x, 0, 0);
        shownPlace = target.LocalPosition;
    }

    static float Mix(float a, float b, float amount) => a + (b - a) * amount;
}
