namespace Vell.Framework.Presentation;

/// <summary>
/// Zooms with the mouse wheel around the point under the pointer. The steps get finer with a lower magnification. Each is animated over a few
/// frames, so that the player can follow it.
/// </summary>
public sealed class ScrollAgentMouseWheelController : Component, IScrollHandler
{
    /// <summary>Differences from a whole level that are only rounding errors.</summary>
    const float LevelTolerance = .0001f;

    /// <summary>How fast the magnification approaches its target, per second.</summary>
    const float ApproachRate = 16;

    /// <summary>The animation ends at this distance from the target, relative to the target.</summary>
    const float CloseEnough = .002f;

    [Inject] readonly ScrollAgent scrollAgent = null!;
    [Inject] readonly IScrollAgentCoordinateService coordinates = null!;
    [InjectOptional] readonly IScrollAgentConfigurationService? config;

    /// <summary>The number of levels from the lowest to the highest magnification.</summary>
    [InjectOptional("increments")] public int ScrollIncrements = 10;

    WheelNotches wheel;

    /// <summary>Null if there is no animation.</summary>
    float? targetMagnification;
    Vector2 focalPoint;

    public void Scrolled(PointerEvent pointer)
    {
        float scroll = pointer.ScrollDelta.Y;
        if (ScrollIncrements < 1 || config is { PermitZooming: false } || wheel.Turn(scroll) == 0) return;
        focalPoint = scrollAgent.FramePosition.Current + coordinates.ScreenToFrameOffset(pointer.Position) / scrollAgent.Magnification.Current;
        targetMagnification = Step(targetMagnification ?? scrollAgent.Magnification.Current, scroll > 0);
    }

    protected override void Frame()
    {
        if (targetMagnification is not { } target) return;
        float current = scrollAgent.Magnification.Current;
        float next = current + (target - current) * (1 - MathF.Exp(-ApproachRate * World.Time.UnscaledDelta));
        bool hasArrived = MathF.Abs(target - next) < target * CloseEnough;
        if (hasArrived || scrollAgent.IsDragging.Current) targetMagnification = null;
        if (!scrollAgent.IsDragging.Current) scrollAgent.AdjustMagnification(hasArrived ? target : next, focalPoint);
    }

    /// <summary>Returns the magnification of the next level.</summary>
    float Step(float magnification, bool zoomsIn)
    {
        float min = coordinates.MinMagnification, range = coordinates.MaxMagnification - min;
        int last = ScrollIncrements - 1;
        if (range <= 0 || last < 1) return magnification;
        float level = MathF.Sqrt(Math.Clamp((magnification - min) / range, 0, 1)) * last;
        if (MathF.Abs(level - MathF.Round(level)) < LevelTolerance) level = MathF.Round(level);
        float next = zoomsIn ? MathF.Floor(level) + 1 : MathF.Ceiling(level) - 1;
        float fraction = Math.Clamp(next, 0, last) / last;
        return min + range * fraction * fraction;
    }
}
