using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Game.LiveEvents;

/// <summary>The time that something has left, or that is left before it starts: hours up to two days, before that a day, and in the end nothing.</summary>
public class EventCountdown : Component
{
    [Authored] public Label Text = null!;

    /// <summary>What counts down here ends where something else starts, and that is what is told.</summary>
    protected bool LeadsToStart { get; set; }

    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    DateTime? end;
    DateTime shownTime;

    /// <param name="end">UTC; null: nothing is shown.</param>
    public void Configure(DateTime? end)
    {
        this.end = end;
        Refresh();
    }

    protected override void LateFrame()
    {
        if (timeService.CurrentGlobalUTCDateTime != shownTime) Refresh();
    }

    void Refresh()
    {
        shownTime = timeService.CurrentGlobalUTCDateTime;
        Text.Text = end is not { } time || shownTime >= time ? "" : LeadsToStart ? localizationHelper.FormatStartTime(time) : localizationHelper.FormatExpiryTime(time);
    }
}
