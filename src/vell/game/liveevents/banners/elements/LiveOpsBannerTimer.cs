namespace Vell.Game.LiveEvents;

/// <summary>Shows the time until the announcement expires, and nothing afterwards.</summary>
public sealed class LiveOpsBannerTimer : EventCountdown
{
    [Authored] public SceneObject? TimerComp;

    /// <summary>
    /// The id of a text that only announcements of upcoming events have: the timer then counts down to their start. Older games ignore this text.
    /// </summary>
    [Authored] public string PlacementId = "";

    [Inject] readonly List<LocalizedAnnouncementTextPlacement> placements = [];
    [InjectOptional] readonly ExpiryTime? expiryTime;

    protected override void Activated()
    {
        // An expiry text of the announcement replaces this timer.
        TimerComp?.SetActive(expiryTime != null && !HasText(AnnouncementTextExpiryTime.ExpiryPlacementId));
        LeadsToStart = HasText(PlacementId);
        Configure(expiryTime?.Time);
    }

    bool HasText(string placementId) => placements.Exists(placement => placement.PlacementId == placementId);
}
