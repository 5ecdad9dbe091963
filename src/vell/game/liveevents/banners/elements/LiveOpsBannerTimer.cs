using Vell.Framework.Localization;
using Vell.Framework.Online;

namespace Vell.Game.LiveEvents;

/// <summary>Shows how long the announcement is still true; afterwards nothing.</summary>
public sealed class LiveOpsBannerTimer : Component
{
    [Authored] public Label? Text;
    [Authored] public SceneObject? TimerComp;

    [InjectOptional] readonly ExpiryTime? expiryTime;
    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    DateTime shown;

    protected override void Activated()
    {
        TimerComp?.SetActive(expiryTime != null);
        Refresh();
    }

    protected override void LateFrame()
    {
        if (timeService.CurrentGlobalUTCDateTime != shown) Refresh();
    }

    void Refresh()
    {
        if (expiryTime == null || Text == null) return;
        shown = timeService.CurrentGlobalUTCDateTime;
        Text.Text = shown < expiryTime.Time ? localizationHelper.FormatExpiryTime(expiryTime.Time) : "";
    }
}
