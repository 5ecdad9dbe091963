namespace Vell.Game.LiveEvents;

/// <summary>Shows the reward with the same placement id: aliens and heroes as animated figures, crystals and currencies as large pictures.</summary>
public sealed class LiveOpsBannerFixedReward : Component, ILiveOpsBannerLifetimeListener
{
    [Authored] public UIRect parent = null!;
    [Authored] public string PlacementId = "";

    /// <summary>If null, the sorter of the screen that contains the banner is used.</summary>
    [Authored] public CameraDepthSorterCanvas? DepthHandler;

    /// <summary>Which kinds of rewards are shown. A "torker" is a hero.</summary>
    [Authored] public bool alienValid = true;
    [Authored] public bool lootValid = true;
    [Authored] public bool torkerValid = true;

    /// <summary>Has no effect, as sets have no large art.</summary>
    [Authored] public bool setValid = true;
    [Authored] public bool currencyValid = true;

    [InjectOptional(ShopBannerInstaller.BannerRect)] readonly UIRect? bannerRect;
    [Inject] readonly List<AnnouncementRewardPlacement> placements = [];
    [Inject] readonly RewardDescriptionService rewardDescriptionService = null!;
    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;
    [Inject] readonly SelectableElementAssetService assetService = null!;
    [Inject] readonly FillableSlotAvatarTemplate.Factory templateAvatarFactory = null!;

    IFillableSlotAvatar? avatar;

    public void BeforeFinish()
    {
        avatar?.ReturnToPool();
        avatar = null;
    }

    protected override void Activated()
    {
        if (avatar != null || placements.PickReward(PlacementId, rewardDescriptionService) is not { } reward) return;
        var depthSorter = DepthHandler ?? bannerRect?.GetInParents<CameraDepthSorterCanvas>(includeInactive: true);
        rewardDescriptionService.SelectReward(reward, out avatar, new(
            hero => torkerValid ? CreateFigure(scriptableDatabase.GetCharacterBase(hero.characterId)) : null,
            alien => alienValid ? CreateFigure(scriptableDatabase.GetAlienBase(alien.alienId)) : null,
            loot => lootValid && scriptableDatabase.GetLootBase(loot.lootID) is { } crystal ? assetService.CreateLootAvatar(crystal, parent, depthSorter) : null,
            CurrencySelector: currency => currencyValid && rewardDescriptionService.GetComplexAsset(currency) is { } art
                ? templateAvatarFactory.Create(art, parent, depthSorter) : null));
    }

    IFillableSlotAvatar? CreateFigure(IUIItemResource? resource) => resource == null ? null : assetService.CreateSkeletonAvatar(resource, parent);
}
