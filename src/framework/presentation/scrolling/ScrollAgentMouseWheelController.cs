namespace Vell.Framework.Presentation;

/// <summary>
/// Zooms with the mouse wheel, in steps that are finer the smaller things are, around the point under the mouse. Each takes a few frames,
/// so that the eye can follow.
/// </summary>
public sealed class ScrollAgentMouseWheelController : Component, IScrollHandler
{
    const float WholeTolerance = .0001f, Haste = 16, CloseEnough = .002f;

    [Inject] readonly ScrollAgent scrollAgent = null!;
    [Inject] readonly IScrollAgentCoordinateService coordinates = null!;
    [InjectOptional] readonly IScrollAgentConfigurationService? svc;

    [InjectOptional("increments")] public int ScrollIncrements = 10;

    /// <summary>Touch pads send small parts of a notch.</summary>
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
        float now = scrollAgent.Magnification.Current;
        float next = now + (target - now) * (1 - MathF.Exp(-Haste * World.Time.UnscaledDelta));
        bool isThere = MathF.Abs(target - next) < target * CloseEnough;
        if (isThere || scrollAgent.IsDragging.Current) goal = null;
        if (!scrollAgent.IsDragging.Current) scrollAgent.AdjustMagnification(isThere ? target : next, focus);
    }

    float Step(float magnification, bool up)
    {
        float min = coordinates.MinMagnification, range = coordinates.MaxMagnification - min;
        int last = ScrollIncrements - 1;
        if (range <= 0 || last < 1) return magnification;
        float level = MathF.Sqrt(Math.Clamp((magnification - min) / range, 0, 1)) * last;
        if (MathF.Abs(level - MathF.Round(level)) < WholeTolerance) level = MathF.Round(level);
        float next = up ? MathF.Floor(level) + 1 : MathF.Ceiling(level) - 1;
        float share = Math.Clamp(next, 0, last) / last;
        return min + range * share * share;
    }
}
