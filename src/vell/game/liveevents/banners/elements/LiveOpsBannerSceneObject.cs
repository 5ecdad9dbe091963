namespace Vell.Game.LiveEvents;

/// <summary>Shows an object only if the announcement has a text with the same placement id.</summary>
public sealed class LiveOpsBannerSceneObject : Component
{
    [Authored] public string PlacementId = "";
    [Authored] public SceneObject EnabledIfActive = null!;

    [Inject] readonly List<LocalizedAnnouncementTextPlacement> placements = [];

    protected override void Activated() => EnabledIfActive.SetActive(placements.Exists(placement => placement.PlacementId == PlacementId));
}
