namespace Vell.Game.LiveEvents;

/// <summary>An announcement whose template finds its texts, pictures and rewards by their placement ids.</summary>
public sealed class AnnouncementCustom : LiveOpsAnnouncementScriptable
{
    public FancyAnnouncementPlacements FancyPlacements = new();
    public List<AnnouncementTextPlacement> TextPlacements = [];
    public List<AnnouncementImagePlacement> ImagePlacements = [];
    public List<AnnouncementRewardPlacement> RewardPlacements = [];
    public WeakAssetReference BannerTemplate = new();
    public GRBLiveOpsAnnouncementLink Link = new();

    /// <summary>Announcements with a higher priority are shown first.</summary>
    public int Priority;

    /// <summary>Whether the announcement is hidden from children.</summary>
    public bool RequiresOld;

    public override void BindAnnouncementInfo(Container container)
    {
        container.Install<FancyAnnouncementContentInstaller>(FancyPlacements, TextPlacements, ImagePlacements, RewardPlacements);
        var template = container.Resolve<IAssetRetrievalService>().LoadAssetFromWeakReference<SceneObject>(BannerTemplate);
        Bind(container, Link, template ?? container.Resolve<SceneObject>(AnnouncementsInstaller.DefaultBanner), Priority, RequiresOld);
    }
}
