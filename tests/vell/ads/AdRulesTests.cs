using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Ads;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.Ads;

public class AdRulesTests
{
    [Theory]
    [InlineData("", "post_combat_win", null)]
    [InlineData("'adwatcher:Freeloader','spendertier:None'", "open_loot", null)]
    [InlineData("'adwatcher:AdWatcher'", "post_combat_win", "Usertag does not allow for interstitial")]
    [InlineData("'spendertier:tier1'", "post_combat_win", "Usertag does not allow for interstitial")]
    [InlineData("", "home_reward_video", "Interstitial Ad does not exist")]
    [InlineData("", "elsewhere", "Interstitial Ad not available for placement")]
    public void Players_who_watch_or_pay_see_nothing_that_they_did_not_ask_for(string tags, string placement, string? refusal)
    {
        using var profile = new TestProfile($"{{\"userTags\":[{tags.Replace('\'', '"')}]}}");
        InstallAds(profile.Container);
        var node = profile.Get<GameConstantsScriptable>().EconomyScriptable.BattleToCompleteBeforeInterstitial;
        profile.Maps.GetOrCreateMapProgress(node.GalaxyId)!.CreateNodeSave(node.ZoneId, node.NodeId).State = WorldMapNodeState.Complete;

        Assert.Equal(refusal, Refusal(profile, placement));
        Assert.Null(profile.Get<VellWaterfallAdManager>().DisplayRewardedPlacement("home_reward_video", ProfileModificationReason.AdWatch).Error);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void New_players_see_none_before_a_certain_battle_and_nobody_sees_any_while_none_is_named(bool isNamed)
    {
        using var profile = new TestProfile();
        InstallAds(profile.Container);
        if (!isNamed) profile.Container.Bind<GameConstantsScriptable>().ToInstance(new() { EconomyScriptable = new() }).WhenInjectedInto<VellWaterfallAdManager>();
        Assert.Equal("Required map node not completed", Refusal(profile, "post_combat_win"));
    }

    [Fact]
    public void Who_watched_an_advertisement_counts_as_a_watcher_for_some_battles()
    {
        using var profile = new TestProfile();
        profile.Container.Bind<AdWatcherMetric>().Single();
        var metric = profile.Get<AdWatcherMetric>();
        string created = Assert.Single(profile.TakeSentChanges());
        Assert.StartsWith("Initialization", created);
        Assert.Contains("adwatcher:Freeloader", created);

        // The item doesn't exist yet, so that it can't be changed.
        metric.ReportAdWatch(ProfileModificationReason.AdWatch);
        metric.ReportBattleFinish(ProfileModificationReason.BattleWin);
        Assert.Empty(profile.TakeSentChanges());
        profile.Answer(1, """{ "createdCustomItem": [{ "type": "AdWatcher", "instanceID": "AdWatcherCustomItem", "createdItem": { "type": "AdWatcher", "instanceID": "AdWatcherCustomItem" } }] }""");
        string changed = Assert.Single(profile.TakeSentChanges());
        Assert.StartsWith("BattleWin", changed);
        Assert.Contains("'BattleBetweenAdWatch':1,'WatchedAtLeastOneRewardedAd':true,'TotalAdWatched':1", changed);
        Assert.Contains("adwatcher:AdWatcher", changed);

        int battles = profile.Get<GameConstantsScriptable>().EconomyScriptable.BattlesNeededToBeFreeloader;
        for (int fought = 2; fought <= battles; fought++)
        {
            profile.Answer(fought, "{}");
            profile.Step();
            metric.ReportBattleFinish(ProfileModificationReason.BattleLoss);
            Assert.Contains(fought < battles ? "adwatcher:AdWatcher" : "adwatcher:Freeloader", Assert.Single(profile.TakeSentChanges()));
        }
    }

    [Theory]
    [InlineData("0", SpenderTier.None)]
    [InlineData("10.99", SpenderTier.tier1)]
    [InlineData("11", SpenderTier.tier2)]
    [InlineData("31", SpenderTier.tier4)]
    public void The_largest_purchase_counts(string dollars, SpenderTier tier)
    {
        using var profile = new TestProfile("""{"userTags":["spendertier:tier1"]}""");
        profile.Container.Bind<SpenderTierMetric>().Single();
        profile.Get<SpenderTierMetric>().ReportSpend(ProfileModificationReason.ShopRealMoney, decimal.Parse(dollars, System.Globalization.CultureInfo.InvariantCulture));
        var asked = profile.TakeSentChanges();
        if (tier <= SpenderTier.tier1) Assert.Empty(asked);
        else Assert.Contains("spendertier:" + tier, Assert.Single(asked));
    }

    static string? Refusal(TestProfile profile, string placement) =>
        profile.Get<VellWaterfallAdManager>().DisplayInterstitialPlacement(placement, ProfileModificationReason.BattleAdWatch).Error?.Message;

    static void InstallAds(Container container)
    {
        container.Bind<AudioPlayer>().ToNewComponentOnNewObject().Single();
        container.Bind<IWaterfallAdsAnalyticsInterface>().ToInstance(null!);
        container.Bind<IAdServer>().To<OfflineAdServer>().Single();
        container.Bind<WaterfallAdsService>().Single();
        container.Bind<IAdPlacementProvider>().To<VellAdPlacements>().Single();
        container.Bind<AdWatcherMetric>().Single();
        container.Bind<VellWaterfallAdManager>().Single();
    }
}
