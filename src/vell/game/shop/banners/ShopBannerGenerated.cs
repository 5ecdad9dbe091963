using R3;
using Vell.Game.LiveEvents;

namespace Vell.Game.Shop;

/// <summary>The banner of something for which nobody has drawn one: its name and its best reward.</summary>
public sealed class ShopBannerGenerated(
    string id, SceneObject bannerTemplate, string title, FixedRewardsScriptable? fixedRewardsScriptable, WeakAssetReference background)
{
    /// <inheritdoc cref="ShopBannerScriptable.BindBannerInfo"/>
    public void BindBannerInfo(Container subcontainer)
    {
        subcontainer.Bind<LocalizedAnnouncementTextPlacement>().ToInstance(new("title", Observable.Return(title)));
        subcontainer.Bind<AnnouncementImagePlacement>().ToInstance(new("background", background, Color.White));
        subcontainer.Bind<AnnouncementRewardPlacement>().ToInstance(new() { PlacementId = "main", RewardsToVisualize = fixedRewardsScriptable });
        ShopBannerInfo.Bind(subcontainer, id, bannerTemplate);
    }
}
