namespace Vell.Game.LiveEvents;

/// <summary>Shows something only when there is a text for it.</summary>
public sealed class LiveOpsBannerSceneObject : Component
{
    [Authored] public string PlacementId = "";
    [Authored] public SceneObject EnabledIfActive = null!;

    [Inject] readonly List<LocalizedAnnouncementTextPlacement> placements = [];

    protected override void Activated() => EnabledIfActive.SetActive(placements.Exists(placement => placement.PlacementId == PlacementId));
}
