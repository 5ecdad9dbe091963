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
        // A maximum velocity of 0 means that there is none.
        lens?.Config = new(smoothTime, MaxVelocity: 0, timeScale, priority);
        return lens;
    }
}
