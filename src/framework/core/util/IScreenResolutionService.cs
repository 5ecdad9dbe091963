namespace Kestra.Vantrel.Util;

public readonly record struct Resolution(int Width, int Height, int RefreshRate = 0);

public interface IScreenResolutionService
{
    Resolution TargetScreenResolution { get; }
}

/// <summary>Asks for one resolution, whatever the device.</summary>
public class StandaloneResolutionService(Resolution target) : IScreenResolutionService
{
    public Resolution TargetScreenResolution { get; } = target;
}
