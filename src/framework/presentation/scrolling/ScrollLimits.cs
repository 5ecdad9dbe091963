namespace Vell.Framework.Presentation;

/// <summary>How far a frame may go, and how it stretches beyond.</summary>
readonly struct ScrollLimits(IScrollAgentCoordinateService coordinates, IPaginationService? pagination, IScrollAgentConfigurationService? config)
{
    bool IsHard => config == null || config.HardClamp;

    public float ClampMagnification(float unclamped, bool forceHardClamp = false)
    {
        float min = coordinates.MinMagnification, max = coordinates.MaxMagnification;
        float clamped = Math.Clamp(unclamped, min, max);
        if (clamped == unclamped || forceHardClamp || IsHard || min == max || float.IsInfinity(unclamped)) return clamped;
        return clamped + Elastic.RubberBand(unclamped - clamped, max - min);
    }

    public Vector2 ClampPosition(float magnification, Vector2 unclamped, bool forceHardClamp = false, bool clampToPagination = false)
    {
        var view = coordinates.BaseFrameSize / magnification;
        var (min, max) = Bounds(clampToPagination);
        var free = Vector2.Max(view - (max - min), Vector2.Zero) / 2;
        (min, max) = (min - free, max + free);
        var middle = (min + max) / 2;
        var anchor = config?.FocusAnchorPoint ?? new(.5f);
        var hard = Vector2.Clamp(unclamped, min + view * anchor, max - view * (Vector2.One - anchor));
        var result = hard;
        if (!IsHard && !forceHardClamp)
        {
            if (hard.X != unclamped.X) result.X += Elastic.RubberBand(unclamped.X - hard.X, view.X);
            if (hard.Y != unclamped.Y) result.Y += Elastic.RubberBand(unclamped.Y - hard.Y, view.Y);
        }
        return ApplyAxisLocks(result, middle);
    }

    /// <summary>Replaces what a lock holds by the given value.</summary>
    public Vector2 ApplyAxisLocks(Vector2 value, Vector2 locked) => new(
        config is { PermitHorizontalLock: true } ? locked.X : value.X,
        config is { PermitVerticalLock: true } ? locked.Y : value.Y);

    public Vector2 Center
    {
        get
        {
            var (min, max) = Bounds(paginated: true);
            return (min + max) / 2;
        }
    }

    (Vector2 Min, Vector2 Max) Bounds(bool paginated)
    {
        var bounds = coordinates.FrameBounds;
        if (!paginated || pagination?.PaginatedBounds is not { } page) return (bounds.Min, bounds.Max);
        return (Vector2.Max(bounds.Min, page.Min), Vector2.Min(bounds.Max, page.Max));
    }
}
