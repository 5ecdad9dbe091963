using Kestra.Vantrel.Util;

namespace Vell.App;

/// <summary>The resolution that the game is to run in; the window decides on the desktop.</summary>
public sealed class VellScreenResolutionService(Resolution targetScreenResolution) : IScreenResolutionService
{
    public Resolution TargetScreenResolution { get; set; } = targetScreenResolution;
}
