namespace Vell.Game.LiveEvents;

/// <summary>Shows how long the announcement is still true; afterwards nothing.</summary>
public sealed class LiveOpsBannerTimer : EventCountdown
{
    [Authored] public SceneObject? TimerComp;

    /// <summary>Of a text that only announcements of something to come have. Older games don't know the place and pass over it.</summary>
    [Authored] public string PlacementId = "";

    [Inject] readonly List<LocalizedAnnouncementTextPlacement> placements = [];
    [InjectOptional] readonly ExpiryTime? expiryTime;

    protected override void Activated()
    {
        // An end of its own is told by another text.
        TimerComp?.SetActive(expiryTime != null && !Has(AnnouncementTextExpiryTime.DefaultPlace));
        LeadsToStart = Has(PlacementId);
        Configure(expiryTime?.Time);
    }

    bool Has(string placementId) => placements.Exists(placement => placement.PlacementId == placementId);
}
