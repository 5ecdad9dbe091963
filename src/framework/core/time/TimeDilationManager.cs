using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.Util;

/// <summary>
/// Controls the speed of game time, which nothing else may change. The active request with the highest priority decides, or the earliest of
/// several equal ones. Without any request, time runs at normal speed.
/// </summary>
[CallbackOrder(Late = 100)]
public class TimeDilationManager : VantrelInitializableBehaviour, IPauseGameService
{
    const int DefaultFixedFrameRate = 50;
    const float DefaultMaxDeltaTimeMultiplier = 4;

    [InjectOptional] readonly ITimeDilationConfig? timeDilationConfig;

    readonly NumberSpringDamper Dilation = new();
    readonly LensManager<TimeDilationLens> manager = new();

    /// <summary>The number of fixed steps per second of real time. Overwritten in every frame.</summary>
    public int FixedFrameRate { get; set; } = DefaultFixedFrameRate;

    /// <summary>The most by which game time advances in one frame, in fixed steps. Overwritten in every frame.</summary>
    public float MaxDeltaTimeMultiplier { get; set; } = DefaultMaxDeltaTimeMultiplier;

    public TimeDilationConfig CurrentConfig => manager.Winner(static lens => lens.Config.Priority)?.Config ?? TimeDilationConfig.Default;
    public float CurrentTargetTimeScale => CurrentConfig.TimeScale;

    /// <inheritdoc cref="TimeDilationLens"/>
    public TimeDilationLens RequestOverride() => manager.CreateLens();

    public IDestructibleLens PauseGame()
    {
        var lens = manager.CreateLens();
        lens.Config = new(SmoothTime: 0, MaxVelocity: 0, TimeScale: 0, Priority: int.MaxValue);
        return lens;
    }

    /// <summary>Sets the current speed, from which the next frame continues.</summary>
    public void JumpTo(float timeScale) => Dilation.Current = timeScale;

    protected override void Initialized() => Dilation.Current = 1;

    protected override void LateFrame()
    {
        FixedFrameRate = timeDilationConfig?.TargetFrameRate ?? DefaultFixedFrameRate;
        MaxDeltaTimeMultiplier = timeDilationConfig?.MaxDeltaTimeMultiplier ?? DefaultMaxDeltaTimeMultiplier;

        var config = CurrentConfig;
        Dilation.Target = config.TimeScale;
        Dilation.SmoothTime = config.SmoothTime;
        Dilation.MaxSpeed = config.MaxVelocity;

        Dilation.Update(World.Time.UnscaledDelta);
        // Resets the velocity after an immediate change, or the next smooth one would start much too fast. Game time must not run backwards either.
        if (config.SmoothTime <= 0 || Dilation.Current < 0) Dilation.Velocity = 0;
        if (Dilation.Current < 0) Dilation.Current = 0;
        SetSpeed(Dilation.Current);
    }

    /// <summary>Restores the normal speed, so that a pause ends with the scene that requested it.</summary>
    protected override void Destroyed() => SetSpeed(1);

    void SetSpeed(float scale)
    {
        var time = World.Time;
        time.Scale = scale;
        time.FixedDelta = scale / FixedFrameRate;
        time.MaximumDelta = MaxDeltaTimeMultiplier * (1f / FixedFrameRate);
    }
}
