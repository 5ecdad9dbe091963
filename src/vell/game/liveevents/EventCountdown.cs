using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Game.LiveEvents;

/// <summary>Shows when something ends or starts: the date while at least two days remain, then a countdown, and nothing at the end.</summary>
public class EventCountdown : Component
{
    [Authored] public Label Text = null!;

    /// <summary>Whether the countdown announces the start of something instead of its end.</summary>
    protected bool LeadsToStart { get; set; }

    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    DateTime? targetTime;
    DateTime refreshTime;

    /// <param name="targetTime">In UTC. Null shows no countdown.</param>
    public void Configure(DateTime? targetTime)
    {
        this.targetTime = targetTime;
        Refresh();
    }

    protected override void LateFrame()
    {
        if (timeService.CurrentGlobalUTCDateTime != refreshTime) Refresh();
    }

    void Refresh()
    {
        refreshTime = timeService.CurrentGlobalUTCDateTime;
        Text.Text = targetTime is not { } time || refreshTime >= time ? "" : LeadsToStart ? localizationHelper.FormatStartTime(time) : localizationHelper.FormatExpiryTime(time);
    }
}
