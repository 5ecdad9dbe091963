using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Util;

/// <summary>
/// Alone decides how fast game time runs: as the live request with the highest priority asks, the earliest among equal ones, and at
/// normal speed without any.
/// </summary>
[CallbackOrder(Late = 100)]
public class TimeDilationManager : VantrelInitializableBehaviour, IPauseGameService
{
    [VantrelInjectOptional] readonly ITimeDilationConfig? timeDilationConfig;

    readonly NumberSpringDamper Dilation = new();
    readonly LensManager<TimeDilationLens> manager = new();

    /// <summary>Fixed steps in a second of real time; set anew every frame.</summary>
    public int FixedFrameRate { get; set; } = 50;

    /// <summary>The longest frame that is accepted, in fixed steps; set anew every frame.</summary>
    public float MaxDeltaTimeMultiplier { get; set; } = 4;

    public TimeDilationConfig CurrentConfig => manager.Winner(static lens => lens.Config.Priority)?.Config ?? TimeDilationConfig.Default;
    public float CurrentTargetTimeScale => CurrentConfig.TimeScale;

    /// <inheritdoc cref="TimeDilationLens"/>
    public TimeDilationLens RequestOverride() => manager.CreateLens();

    public IDestructibleLens PauseGame()
    {
        var lens = manager.CreateLens();
        lens.Config = new(0, 0, 0, int.MaxValue);
        return lens;
    }

    /// <summary>Continues from this speed in the next frame.</summary>
    public void JumpTo(float timeScale) => Dilation.Current = timeScale;

    protected override void Initialized() => Dilation.Current = 1;

    protected override void LateFrame()
    {
        FixedFrameRate = timeDilationConfig?.TargetFrameRate ?? 50;
        MaxDeltaTimeMultiplier = timeDilationConfig?.MaxDeltaTimeMultiplier ?? 4;

        var config = CurrentConfig;
        Dilation.Target = config.TimeScale;
        Dilation.SmoothTime = config.SmoothTime;
        Dilation.MaxSpeed = config.MaxVelocity;

        Dilation.Update(World.Time.UnscaledDelta);
        // A jump has no swing, or the next smooth request would begin many times too fast; and time that stands still is not below that.
        if (config.SmoothTime <= 0 || Dilation.Current < 0) Dilation.Velocity = 0;
        if (Dilation.Current < 0) Dilation.Current = 0;
        SetSpeed(Dilation.Current);
    }

    /// <summary>A pause ends with the scene that asked for it.</summary>
    protected override void Destroyed() => SetSpeed(1);

    void SetSpeed(float scale)
    {
        var time = World.Time;
        time.Scale = scale;
        time.FixedDelta = scale / FixedFrameRate;
        time.MaximumDelta = MaxDeltaTimeMultiplier * (1f / FixedFrameRate);
    }
}
