using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Slows the game down, stops it or speeds it up.</summary>
public sealed class OverrideTimeDilation : LensConfig
{
    // Null in headless fights, which run at their own pace.
    [InjectOptional] readonly TimeDilationManager? timeDialationManager;

    [Authored] public int priority;
    [Authored] public float timeScale;
    [Authored] public float smoothTime;

    protected override Lens? Request()
    {
        var lens = timeDialationManager?.RequestOverride();
        lens?.Config = new(smoothTime, SpringDamping.NoSpeedLimit, timeScale, priority);
        return lens;
    }
}
