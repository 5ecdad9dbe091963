namespace Vell.Game.LiveEvents;

/// <summary>Shows the button of a banner if the announcement leads somewhere.</summary>
public sealed class LiveOpsBannerLink : Component
{
    [Authored] public SceneObject disableOnNoAction = null!;

    [Inject] readonly GRBLiveOpsAnnouncementLink link = null!;

    protected override void Activated() => disableOnNoAction.SetActive(link.AnnouncementType != LiveOpsAnnouncementType.DismissWithNoAction);
}
