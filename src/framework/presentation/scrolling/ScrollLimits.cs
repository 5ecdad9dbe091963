namespace Vell.Framework.Presentation;

/// <summary>Calculates the limits for the frame (the visible area) of a scroll agent, and how far it stretches beyond them.</summary>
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
        var viewSize = coordinates.BaseFrameSize / magnification;
        var (min, max) = Bounds(clampToPagination);
        // If the content is smaller than the view, it is centred, with free space on both sides.
        var freeSpace = Vector2.Max(viewSize - (max - min), Vector2.Zero) / 2;
        (min, max) = (min - freeSpace, max + freeSpace);
        var middle = (min + max) / 2;
        var anchor = config?.FocusAnchorPoint ?? new(.5f);
        var clamped = Vector2.Clamp(unclamped, min + viewSize * anchor, max - viewSize * (Vector2.One - anchor));
        var result = clamped;
        if (!IsHard && !forceHardClamp)
        {
            if (clamped.X != unclamped.X) result.X += Elastic.RubberBand(unclamped.X - clamped.X, viewSize.X);
            if (clamped.Y != unclamped.Y) result.Y += Elastic.RubberBand(unclamped.Y - clamped.Y, viewSize.Y);
        }
        return ApplyAxisLocks(result, middle);
    }

    /// <summary>Returns the value, but with the coordinates of <paramref name="locked"/> on the axes that the configuration locks.</summary>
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
