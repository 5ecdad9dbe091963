using Kestra.Vantrel.Util;

namespace Vell.Framework.Core;

/// <summary>Three quarters of the resolution on devices with little memory.</summary>
/// <param name="memoryDropoff">Megabytes; a device with so much or less gets the lower resolution.</param>
/// <param name="systemMemory">The device's megabytes; null asks the device.</param>
public class ResolutionBasedOnSystemMemoryService(float memoryDropoff, Resolution baseResolution, int? systemMemory = null)
    : IScreenResolutionService
{
    public bool UseDownRes { get; } = memoryDropoff >= (systemMemory ?? GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public Resolution TargetScreenResolution => !UseDownRes
        ? baseResolution
        : baseResolution with { Width = ScaleDown(baseResolution.Width), Height = ScaleDown(baseResolution.Height) };

    static int ScaleDown(int pixels) => (int)Math.Ceiling(pixels * 0.75f);
}
