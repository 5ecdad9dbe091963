namespace Vell.Engine;

/// <summary>
/// The portrait screen that the game draws to, in physical pixels. It may be smaller than the window. Canvases are always
/// <see cref="CanvasWidth"/> units wide; their height depends on the screen.
/// </summary>
public readonly record struct ScreenInfo(int Width, int Height)
{
    public const float CanvasWidth = 1125;

    /// <summary>The canvas height that the art is drawn for. Real screens are a little lower or higher.</summary>
    public const float ReferenceHeight = 2202;

    /// <summary>The pixel density of the physical screen; 0 if unknown.</summary>
    public float DotsPerInch { get; init; }

    /// <summary>The pixels at the upper and lower edge that a notch or a bar of the device may cover.</summary>
    public int CoveredAbove { get; init; }
    public int CoveredBelow { get; init; }

    const float WidestAspect = 9f / 16, NarrowestAspect = 9f / 20;

    /// <summary>The pixels per canvas unit.</summary>
    public float PixelsPerUnit => Width / CanvasWidth;
    public float CanvasHeight => Height / PixelsPerUnit;

    /// <summary>Returns the largest portrait screen that fits into a window, and the free pixels to its left and above it.</summary>
    public static ScreenInfo Fit(int windowWidth, int windowHeight, out int left, out int top)
    {
        windowWidth = Math.Max(windowWidth, 1);
        windowHeight = Math.Max(windowHeight, 1);
        int width = Math.Clamp((int)MathF.Round(windowHeight * WidestAspect), 1, windowWidth);
        int height = Math.Clamp((int)MathF.Round(width / NarrowestAspect), 1, windowHeight);
        left = (windowWidth - width) / 2;
        top = (windowHeight - height) / 2;
        return new(width, height);
    }
}
