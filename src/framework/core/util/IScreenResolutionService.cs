namespace Kestra.Vantrel.Util;

// Not used by the game: all types in this file.

/// <summary>The resolution at which the game wants to draw, on platforms where it can choose. On a desktop, the window decides.</summary>
public interface IScreenResolutionService
{
    ScreenInfo TargetScreenResolution { get; }
}

public sealed class StandaloneResolutionService(ScreenInfo target) : IScreenResolutionService
{
    public ScreenInfo TargetScreenResolution => target;
}

/// <summary>Reduces width and height to three quarters on devices with little memory.</summary>
/// <param name="memoryDropoff">In megabytes. Devices with this much or less use the reduced resolution.</param>
/// <param name="baseResolution">The full resolution, for all other devices.</param>
public sealed class ResolutionBasedOnSystemMemoryService(float memoryDropoff, ScreenInfo baseResolution) : IScreenResolutionService
{
    const float DownRes = .75f;

    public bool UseDownRes { get; } = memoryDropoff >= Device.SystemMemoryMegabytes;

    public ScreenInfo TargetScreenResolution => !UseDownRes ? baseResolution : baseResolution with
    {
        Width = (int)MathF.Ceiling(baseResolution.Width * DownRes),
        Height = (int)MathF.Ceiling(baseResolution.Height * DownRes),
    };
}
