namespace Vell.Framework.Presentation;

/// <summary>
/// Zooms with the mouse wheel around the point under the pointer. The steps get finer with a lower magnification. Each is animated over a few
/// frames, so that the player can follow it.
/// </summary>
public sealed class ScrollAgentMouseWheelController : Component, IScrollHandler
{
    const float WholeTolerance = .0001f, Haste = 16, CloseEnough = .002f;

    [Inject] readonly ScrollAgent scrollAgent = null!;
    [Inject] readonly IScrollAgentCoordinateService coordinates = null!;
    [InjectOptional] readonly IScrollAgentConfigurationService? svc;

    [InjectOptional("increments")] public int ScrollIncrements = 10;

    /// <summary>The accumulated rotation of the wheel, because touchpads send fractions of a step.</summary>
    float turned;
    float? goal;
    Vector2 focus;

    public void Scrolled(PointerEvent pointer)
    {
        float dy = pointer.ScrollDelta.Y;
        if (dy == 0 || ScrollIncrements < 1 || svc is { PermitZooming: false }) return;
        turned = MathF.Sign(turned) == MathF.Sign(dy) ? turned + dy : dy;
        if (MathF.Abs(turned) < 1) return;
        turned = 0;
        focus = scrollAgent.FramePosition.Current + coordinates.ScreenToFrameOffset(pointer.Position) / scrollAgent.Magnification.Current;
        goal = Step(goal ?? scrollAgent.Magnification.Current, dy > 0);
    }

    protected override void Frame()
    {
        if (goal is not { } target) return;
        float current = scrollAgent.Magnification.Current;
        float next = current + (target - current) * (1 - MathF.Exp(-Haste * World.Time.UnscaledDelta));
        bool hasArrived = MathF.Abs(target - next) < target * CloseEnough;
        if (hasArrived || scrollAgent.IsDragging.Current) goal = null;
        if (!scrollAgent.IsDragging.Current) scrollAgent.AdjustMagnification(hasArrived ? target : next, focus);
    }

    float Step(float magnification, bool zoomsIn)
    {
        float min = coordinates.MinMagnification, range = coordinates.MaxMagnification - min;
        int last = ScrollIncrements - 1;
        if (range <= 0 || last < 1) return magnification;
        float level = MathF.Sqrt(Math.Clamp((magnification - min) / range, 0, 1)) * last;
        if (MathF.Abs(level - MathF.Round(level)) < WholeTolerance) level = MathF.Round(level);
        float next = zoomsIn ? MathF.Floor(level) + 1 : MathF.Ceiling(level) - 1;
        float fraction = Math.Clamp(next, 0, last) / last;
        return min + range * fraction * fraction;
    }
}
