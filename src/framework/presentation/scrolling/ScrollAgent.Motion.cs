namespace Vell.Framework.Presentation;

// Moves the frame (the visible area) while no touch does. The content can be divided into pages; the frame then comes to rest within the current
// page. The base position and magnification are those without the movement of current touches.
public sealed partial class ScrollAgent
{
    /// <summary>The velocity at the release is the average over this number of seconds.</summary>
    const float pendingVelocityInterval = .1f;
    const float SpringSeconds = .05f;

    /// <summary>The velocities of the latest frames, the oldest first.</summary>
    readonly List<VelocityDatum> pendingVelocities = [];
    Vector2 translateVelocity;
    float magnifyVelocity;

    /// <param name="TranslateAmount">The velocity, in units at magnification 1 per second.</param>
    readonly record struct VelocityDatum(int FrameIndex, float FrameTime, Vector2 TranslateAmount);

    /// <summary>Units of the frame per second.</summary>
    public Vector2 TranslateVelocity => translateVelocity;

    float Deceleration => configService?.TranslationDeceleration ?? CoordinateService.BaseFrameSize.Length();

    bool IsMoving => translateVelocity != Vector2.Zero || baseFramePosition != GetClampedPosition(paginated: true);

    /// <summary>Where the frame will stop, if it moves on without another touch.</summary>
    Vector2 RestingPosition
    {
        get
        {
            if (translateVelocity == Vector2.Zero) return baseFramePosition;
            // As the deceleration is constant, the frame gets as far as it would at its current speed in half the time.
            float halfTimeToRest = Deceleration > 0 ? translateVelocity.Length() / 2 / Deceleration : float.MaxValue;
            var bounds = CoordinateService.FrameBounds;
            return Vector2.Clamp(baseFramePosition + translateVelocity * halfTimeToRest, bounds.Min, bounds.Max);
        }
    }

    protected override void Frame()
    {
        // The time is compared, too, because the same event object is reused for the pointer's next press.
        if (potentialDrag != null && (potentialDrag.Dragged == null || potentialDrag.ClickTime != potentialDragTime)) EndPotentialDrag();
        if (currentTouches.Count > 0 || potentialDrag != null) return;
        if (World.Time.Delta > 0) Advance(World.Time.Delta);
        UpdatePublicValues();
    }

    /// <summary>Called when a touch ends without having become a drag. If it has stopped a moving frame, the frame comes to rest there.</summary>
    void EndPotentialDrag()
    {
        potentialDrag = null;
        if (hasStoppedFrame) OnPlayerReleasedDrag?.Invoke(baseFramePosition);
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
        var (inContent, inPage) = (GetClampedPosition(paginated: false), GetClampedPosition(paginated: true));
        AdvanceAxis(ref baseFramePosition.X, ref translateVelocity.X, newVelocity.X, newPosition.X, inContent.X, inPage.X, seconds);
        AdvanceAxis(ref baseFramePosition.Y, ref translateVelocity.Y, newVelocity.Y, newPosition.Y, inContent.Y, inPage.Y, seconds);

        float magnification = Limits.ClampMagnification(baseMagnification, forceHardClamp: true);
        Elastic.Spring(ref baseMagnification, ref magnifyVelocity, magnification, seconds, SpringSeconds, closeEnough: .001f);
    }

    /// <summary>
    /// Within its page, the frame moves on freely. Elsewhere in the content, it slows down towards the page if it is fast enough. Otherwise, it
    /// springs back.
    /// </summary>
    /// <param name="inContent">The current position, clamped to the content.</param>
    /// <param name="inPage">The current position, clamped to the page.</param>
    void AdvanceAxis(ref float position, ref float velocity, float newVelocity, float newPosition, float inContent, float inPage, float seconds)
    {
        if (position == inPage) (position, velocity) = (newPosition, newVelocity);
        else if (position != inContent || !GlideTo(inPage, ref position, ref velocity, seconds))
            Elastic.Spring(ref position, ref velocity, inPage, seconds, SpringSeconds, closeEnough: .1f);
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

    Vector2 GetClampedPosition(bool paginated) =>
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
