/*
 * Two cards show the same crystal: one reads the real timer, the other reads this object, which
 * acts as a timer that is ahead by the decrement and passes on the real timer's changes.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Rewards;

/// <summary>Shows a crystal with its remaining time, now and after the video.</summary>
public sealed class RewardVideoPanelItemConversion : Component, ITimerProvider
{
    [Authored] public RewardPreviewCard now = null!;
    [Authored] public RewardPreviewCard afterwards = null!;

    [Inject] readonly LocalizationHelper _localizationHelper = null!;

    ITimerProvider? activeTimer;
    float timeDecrement;

    public event Action? onChange;

    public void Configure(IUIItemResource crystal, ITimerProvider timer, float decrement)
    {
        (activeTimer, timeDecrement) = (timer, decrement);
        timer.onChange += ReportChange;
        now.Configure(crystal, level: 0, tier: 0, timer);
        afterwards.Configure(crystal, level: 0, tier: 0, this);
    }

    public void Clean()
    {
        now.Clean();
        afterwards.Clean();
        if (activeTimer != null) activeTimer.onChange -= ReportChange;
        activeTimer = null;
    }

    /// <summary>
    /// With 3600 seconds left and a decrement of 1800 this gives 1800, with 600 left it gives 0.
    /// Call it only between Configure and Clean, because activeTimer is null otherwise.
    /// </summary>
    public float GetRemainingTime() => MathF.Max(0, activeTimer!.GetRemainingTime() - timeDecrement);
    public string GetCurrentTimerValue(bool andShorten) => _localizationHelper.FormatForText(GetRemainingTime(), andShorten);

    void ReportChange() => onChange?.Invoke();
}
