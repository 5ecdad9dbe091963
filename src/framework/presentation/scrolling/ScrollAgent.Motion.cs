namespace Vell.Framework.Presentation;

// What the frame does when no finger moves it.
public sealed partial class ScrollAgent
{
    const float pendingVelocityInterval = .1f, SpringSeconds = .05f;

    readonly List<VelocityDatum> pendingVelocities = [];
    Vector2 translateVelocity;
    float magnifyVelocity;

    readonly record struct VelocityDatum(int FrameIndex, float FrameTime, Vector2 TranslateAmount);

    /// <summary>Units of the frame per second.</summary>
    public Vector2 TranslateVelocity => translateVelocity;

    float Deceleration => configService?.TranslationDeceleration ?? CoordinateService.BaseFrameSize.Length();

    bool IsMoving => translateVelocity != Vector2.Zero || baseFramePosition != HardPosition(paginated: true);

    /// <summary>Where a glide will end, if nothing else stops it.</summary>
    Vector2 RestingPosition
    {
        get
        {
            if (translateVelocity == Vector2.Zero) return baseFramePosition;
            float way = Deceleration > 0 ? translateVelocity.Length() / 2 / Deceleration : float.MaxValue;
            var bounds = CoordinateService.FrameBounds;
            return Vector2.Clamp(baseFramePosition + translateVelocity * way, bounds.Min, bounds.Max);
        }
    }

    protected override void Frame()
    {
        // The same object carries the finger's next press.
        if (potentialDrag != null && (potentialDrag.Dragged == null || potentialDrag.ClickTime != heldSince)) EndPotentialDrag();
        if (currentTouches.Count > 0 || potentialDrag != null) return;
        if (World.Time.Delta > 0) Advance(World.Time.Delta);
        UpdatePublicValues();
    }

    /// <summary>A finger has stopped the frame in its way and left: it comes to rest there.</summary>
    void EndPotentialDrag()
    {
        potentialDrag = null;
        if (wasCaught) OnPlayerReleasedDrag?.Invoke(baseFramePosition);
    }

    void StopMovement()
    {
        (translateVelocity, magnifyVelocity) = (Vector2.Zero, 0);
        pendingVelocities.Clear();
    }

    void Advance(float seconds)
    {
        float speed = translateVelocity.Length();
        float slowing = Math.Min(Deceleration, speed / seconds);
        var direction = speed > 0 ? translateVelocity / speed : Vector2.Zero;
        var goal = baseFramePosition + direction * (speed * seconds - .5f * slowing * seconds * seconds);
        var slower = direction * (speed - slowing * seconds);
        var (content, page) = (HardPosition(paginated: false), HardPosition(paginated: true));
        Advance(ref baseFramePosition.X, ref translateVelocity.X, slower.X, goal.X, content.X, page.X, seconds);
        Advance(ref baseFramePosition.Y, ref translateVelocity.Y, slower.Y, goal.Y, content.Y, page.Y, seconds);

        float magnification = Limits.ClampMagnification(baseMagnification, forceHardClamp: true);
        Elastic.Spring(ref baseMagnification, ref magnifyVelocity, magnification, seconds, SpringSeconds, .001f);
    }

    void Advance(ref float place, ref float velocity, float slower, float goal, float content, float page, float seconds)
    {
        if (place == page) (place, velocity) = (goal, slower);
        else if (place != content || !GlideTo(page, ref place, ref velocity, seconds))
            Elastic.Spring(ref place, ref velocity, page, seconds, SpringSeconds, .1f);
    }

    /// <summary>Slows down just so that the frame stops at its page. False: it is too slow for that, or on its way elsewhere.</summary>
    bool GlideTo(float page, ref float place, ref float velocity, float seconds)
    {
        float way = page - place, slowing = velocity * velocity / 2 / way;
        if (velocity * way <= 0 || MathF.Abs(slowing) < Deceleration / 2) return false;
        if (MathF.Abs(slowing) * seconds >= MathF.Abs(velocity)) (place, velocity) = (page, 0);
        else
        {
            place += velocity * seconds - .5f * slowing * seconds * seconds;
            velocity -= slowing * seconds;
        }
        return true;
    }

    Vector2 HardPosition(bool paginated) =>
        Limits.ClampPosition(BaseMagnification, baseFramePosition, forceHardClamp: true, clampToPagination: paginated);

    /// <summary>A movement in this frame, in units at magnification 1. While the clock stands still there is no speed to measure.</summary>
    void InsertVelocityInfo(Vector2 amount)
    {
        var (time, seconds) = (World.Time, World.Time.Delta);
        if (seconds <= 0) return;
        // On average the finger came down in the middle of the frame before.
        if (pendingVelocities.Count == 0) seconds += time.UnscaledDeltaBefore / 2;
        if (pendingVelocities.Count > 0 && pendingVelocities[^1] is var last && last.FrameIndex >= time.FrameCount)
            pendingVelocities[^1] = last with { TranslateAmount = last.TranslateAmount + amount / seconds };
        else pendingVelocities.Add(new(time.FrameCount, time.Now, amount / seconds));
        DropOldVelocities();
    }

    Vector2 ComputeMeanVelocity()
    {
        DropOldVelocities();
        if (pendingVelocities.Count == 0) return Vector2.Zero;
        var sum = Vector2.Zero;
        foreach (var sample in pendingVelocities) sum += sample.TranslateAmount;
        return sum / pendingVelocities.Count / BaseMagnification;
    }

    void DropOldVelocities()
    {
        float oldest = World.Time.Now - pendingVelocityInterval;
        while (pendingVelocities.Count > 0 && pendingVelocities[0].FrameTime < oldest) pendingVelocities.RemoveAt(0);
    }
}
