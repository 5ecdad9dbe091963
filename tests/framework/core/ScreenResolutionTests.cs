/*
 * Checks that the target resolution shrinks once the device's memory is no greater than the
 * drop-off value.
 */
using Kestra.Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class ScreenResolutionTests
{
    [Fact]
    public void Devices_with_little_memory_use_three_quarters_of_the_resolution()
    {
        var fullResolution = new ScreenInfo(1125, 2202);
        float memory = Device.SystemMemoryMegabytes;

        // Memory equal to the drop-off already counts as little. 1125 * 0.75 = 843.75 becomes 844,
        // and 2202 * 0.75 = 1651.5 becomes 1652.
        Assert.Equal(new ScreenInfo(844, 1652), new ResolutionBasedOnSystemMemoryService(memoryDropoff: memory, fullResolution).TargetScreenResolution);
        Assert.Equal(fullResolution, new ResolutionBasedOnSystemMemoryService(memoryDropoff: memory - 1, fullResolution).TargetScreenResolution);
    }
}
