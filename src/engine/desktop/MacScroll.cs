namespace Vell.Engine;

/// <summary>
/// Converts what macOS reports about scrolling to notches of a mouse wheel. Touchpads report a tenth of a notch for each pixel there, which would
/// move the content ten times as far as the fingers.
/// </summary>
sealed class MacScroll
{
    const float TouchpadScale = .1f;

    /// <summary>The longest time between two events of the same movement, in milliseconds.</summary>
    const uint MaxGap = 500;

    bool isTouchpad;
    uint lastTime;

    /// <param name="scroll">The reported notches.</param>
    /// <param name="time">The time of the event, in milliseconds.</param>
    public Vector2 ToNotches(Vector2 scroll, uint time)
    {
        // The events don't name their device, but only those of touchpads have fractions. Within a movement, some are whole numbers by chance.
        isTouchpad = !float.IsInteger(scroll.X) || !float.IsInteger(scroll.Y) || isTouchpad && time - lastTime < MaxGap;
        lastTime = time;
        return isTouchpad ? scroll * TouchpadScale : scroll;
    }
}
