using Vell.Game.LiveEvents;

namespace Vell.Game.Shop;

/// <summary>An authored banner. The others are generated from what they offer.</summary>
[LiveContent]
public sealed class ShopBannerCustom : ShopBannerScriptable
{
    public FancyAnnouncementPlacements FancyPlacements = new();
    public List<AnnouncementTextPlacement> TextPlacements = [];
    public List<AnnouncementImagePlacement> ImagePlacements = [];
    public List<AnnouncementRewardPlacement> RewardPlacements = [];
    public WeakAssetReference BannerTemplate = new();

    public override void BindBannerInfo(Container subcontainer)
    {
        subcontainer.Install<FancyAnnouncementContentInstaller>(FancyPlacements, TextPlacements, ImagePlacements, RewardPlacements);
        var template = subcontainer.Resolve<IAssetRetrievalService>().LoadAssetFromWeakReference<SceneObject>(BannerTemplate);
        // Live content may be newer than the game and refer to a template that doesn't exist yet.
        ShopBannerInfo.Bind(subcontainer, Id, template ?? subcontainer.Resolve<World>().Resources.Load<SceneObject>(BannerTemplates.Plate));
    }
}

/// <param name="ExpiryTime">When the live content that contains the banner ends; null if the banner stays for good.</param>
public sealed record CustomBannerInfo(ShopBannerCustom Banner, ExpiryTime? ExpiryTime);
