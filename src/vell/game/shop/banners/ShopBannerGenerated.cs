using R3;
using Vell.Game.LiveEvents;

namespace Vell.Game.Shop;

/// <summary>A generated banner for something without an authored one. It shows the name and the best reward.</summary>
public sealed class ShopBannerGenerated(
    string id, SceneObject bannerTemplate, string title, FixedRewardsScriptable? fixedRewardsScriptable, WeakAssetReference background)
{
    /// <summary>Creates a banner in the usual style.</summary>
    public ShopBannerGenerated(string id, string title, IFixedRewards? fixedRewards, Resources resources) : this(
        id, resources.Load<SceneObject>(BannerTemplates.Generated), title, fixedRewards as FixedRewardsScriptable, new("Resources/kit/frames/plate_hero"))
    {
    }

    /// <inheritdoc cref="ShopBannerScriptable.BindBannerInfo"/>
    public void BindBannerInfo(Container subcontainer)
    {
        subcontainer.Bind<LocalizedAnnouncementTextPlacement>().ToInstance(new("title", Observable.Return(title)));
        subcontainer.Bind<AnnouncementImagePlacement>().ToInstance(new("background", background, Color.White));
        subcontainer.Bind<AnnouncementRewardPlacement>().ToInstance(new() { PlacementId = "main", RewardsToVisualize = fixedRewardsScriptable });
        ShopBannerInfo.Bind(subcontainer, id, bannerTemplate);
    }
}
