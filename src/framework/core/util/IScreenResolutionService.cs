namespace Kestra.Vantrel.Util;

/// <summary>How many pixels the game would like to draw, where it decides that itself. On a desktop the window does.</summary>
public interface IScreenResolutionService
{
    ScreenInfo TargetScreenResolution { get; }
}

public sealed class StandaloneResolutionService(ScreenInfo target) : IScreenResolutionService
{
    public ScreenInfo TargetScreenResolution => target;
}

/// <summary>Three quarters of the pixels' rows and columns on devices with little memory.</summary>
/// <param name="memoryDropoff">In megabytes; devices with no more than that have little.</param>
/// <param name="baseResolution">For all others.</param>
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
