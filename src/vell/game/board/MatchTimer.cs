using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>The time that is left of a team's turn, in seconds.</summary>
public interface IMatchTimer
{
    event Action<float>? OnTimerIncreasedBy;

    IDiscernibleValue<float> TimeLeft { get; }

    /// <summary>Whether there is time left. Stopping the clock alone doesn't change this.</summary>
    IDiscernibleValue<bool> TimerActive { get; }

    void JumpToTime(float time);

    /// <summary>Stops the clock until the returned lens finishes.</summary>
    Lens RequestStopTimerLens();

    /// <summary>Keeps <see cref="TimerActive"/> true until the returned lens finishes, even if the time is up.</summary>
    Lens RequestHoldTimerActiveLens();

    /// <param name="fraction">The share of a whole turn to add.</param>
    void AddTimeNormalized(float fraction);
}

public interface ITimeLeftNormalized
{
    /// <summary>The share of the turn that is left, from 0 to 1.</summary>
    IDiscernibleValue<float> TimeLeftNormalized { get; }
}

/// <summary>Counts down a team's turn, for battles in which teams take turns.</summary>
public sealed class MatchTimer : Component, IMatchTimer, ITimeLeftNormalized
{
    readonly DiscernibleStruct<float> timeLeftNormalized = new(), timeLeft = new();
    readonly DiscernibleStruct<bool> timerActive = new();
    readonly List<Lens> stopTimerLens = [];
    readonly LensManager<Lens> holdTimerActiveLens = new();
    float maxTime, currentTime, pauseTime;

    /// <summary>Raised with the seconds that were really added.</summary>
    public event Action<float>? OnTimerIncreasedBy;

    public IDiscernibleValue<float> TimeLeft => timeLeft;
    public IDiscernibleValue<float> TimeLeftNormalized => timeLeftNormalized;
    public IDiscernibleValue<bool> TimerActive => timerActive;

    public void SetMatchTime(float maxTime)
    {
        this.maxTime = maxTime;
        JumpToTime(maxTime);
    }

    public void JumpToTime(float time)
    {
        currentTime = time;
        UpdateValues();
    }

    public void AddTime(float time)
    {
        float addedTime = MathF.Min(maxTime - currentTime, time);
        currentTime += addedTime;
        OnTimerIncreasedBy?.Invoke(addedTime);
        UpdateValues();
    }

    public void AddTimeNormalized(float fraction) => AddTime(maxTime * fraction);

    /// <summary>Stops the clock for this many more seconds.</summary>
    public void AddToPauseTime(float seconds) => pauseTime += seconds;

    public Lens RequestStopTimerLens()
    {
        var lens = new Lens();
        stopTimerLens.Add(lens);
        lens.Always(() =>
        {
            stopTimerLens.Remove(lens);
            UpdateActive();
        });
        return lens;
    }

    public Lens RequestHoldTimerActiveLens()
    {
        var lens = holdTimerActiveLens.CreateLens();
        lens.Always(UpdateActive);
        return lens;
    }

    protected override void Frame()
    {
        if (stopTimerLens.Count > 0) return;
        float deltaTime = World.Time.Delta;
        float pausedTime = Math.Clamp(pauseTime, 0, deltaTime);
        pauseTime -= pausedTime;
        currentTime -= deltaTime - pausedTime;
        UpdateValues();
    }

    void UpdateValues()
    {
        currentTime = Math.Clamp(currentTime, 0, maxTime);
        UpdateActive();
        timeLeft.UpdateValue(currentTime);
        timeLeftNormalized.UpdateValue(maxTime == 0 ? 0 : currentTime / maxTime);
    }

    /// <summary>
    /// Called when the time changes and when a lens finishes, but not when one is requested: <see cref="TimerActive"/> keeps its value when the clock
    /// is stopped.
    /// </summary>
    void UpdateActive() =>
        timerActive.UpdateValue(stopTimerLens.Count == 0 && currentTime > 0 || holdTimerActiveLens.AnyLensesExist());
}
