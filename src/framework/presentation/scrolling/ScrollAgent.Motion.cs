namespace Vell.Framework.Presentation;

// Moves the frame while no touch does.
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
            float distance = Deceleration > 0 ? translateVelocity.Length() / 2 / Deceleration : float.MaxValue;
            var bounds = CoordinateService.FrameBounds;
            return Vector2.Clamp(baseFramePosition + translateVelocity * distance, bounds.Min, bounds.Max);
        }
    }

    protected override void Frame()
    {
        // The time is compared, too, because the same event object is reused for the pointer's next press.
        if (potentialDrag != null && (potentialDrag.Dragged == null || potentialDrag.ClickTime != heldSince)) EndPotentialDrag();
        if (currentTouches.Count > 0 || potentialDrag != null) return;
        if (World.Time.Delta > 0) Advance(World.Time.Delta);
        UpdatePublicValues();
    }

    /// <summary>Called when a touch ends without having become a drag. If it has stopped a moving frame, the frame comes to rest there.</summary>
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
        float deceleration = Math.Min(Deceleration, speed / seconds);
        var direction = speed > 0 ? translateVelocity / speed : Vector2.Zero;
        var newPosition = baseFramePosition + direction * (speed * seconds - .5f * deceleration * seconds * seconds);
        var newVelocity = direction * (speed - deceleration * seconds);
        var (content, page) = (HardPosition(paginated: false), HardPosition(paginated: true));
        Advance(ref baseFramePosition.X, ref translateVelocity.X, newVelocity.X, newPosition.X, content.X, page.X, seconds);
        Advance(ref baseFramePosition.Y, ref translateVelocity.Y, newVelocity.Y, newPosition.Y, content.Y, page.Y, seconds);

        float magnification = Limits.ClampMagnification(baseMagnification, forceHardClamp: true);
        Elastic.Spring(ref baseMagnification, ref magnifyVelocity, magnification, seconds, SpringSeconds, .001f);
    }

    void Advance(ref float position, ref float velocity, float newVelocity, float newPosition, float content, float page, float seconds)
    {
        if (position == page) (position, velocity) = (newPosition, newVelocity);
        else if (position != content || !GlideTo(page, ref position, ref velocity, seconds))
            Elastic.Spring(ref position, ref velocity, page, seconds, SpringSeconds, .1f);
    }

    /// <summary>
    /// Decelerates so that the frame stops exactly at its page. Returns false if the frame is too slow for that or moves in another direction.
    /// </summary>
    bool GlideTo(float page, ref float position, ref float velocity, float seconds)
    {
        float distance = page - position, deceleration = velocity * velocity / 2 / distance;
        if (velocity * distance <= 0 || MathF.Abs(deceleration) < Deceleration / 2) return false;
        if (MathF.Abs(deceleration) * seconds >= MathF.Abs(velocity)) (position, velocity) = (page, 0);
        else
        {
            position += velocity * seconds - .5f * deceleration * seconds * seconds;
            velocity -= deceleration * seconds;
        }
        return true;
    }

    Vector2 HardPosition(bool paginated) =>
        Limits.ClampPosition(BaseMagnification, baseFramePosition, forceHardClamp: true, clampToPagination: paginated);

    /// <summary>Stores a movement of the current frame, in units at magnification 1. While the clock stands still, there is no velocity to measure.</summary>
    void InsertVelocityInfo(Vector2 amount)
    {
        var (time, seconds) = (World.Time, World.Time.Delta);
        if (seconds <= 0) return;
        // On average, the touch started in the middle of the previous frame.
        if (pendingVelocities.Count == 0) seconds += time.UnscaledDeltaBefore / 2;
        if (pendingVelocities.Count > 0 && pendingVelocities[^1] is var lastSample && lastSample.FrameIndex >= time.FrameCount)
            pendingVelocities[^1] = lastSample with { TranslateAmount = lastSample.TranslateAmount + amount / seconds };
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
