/*
 * Checks when ads may be shown and how watching and paying change the tags of an account. The
 * first two tests install the full ad manager with an offline ad server and ask it for
 * interstitials, which return an error message or null. The other two bind a single metric to a
 * test profile and read the changes that it would send to the server. Nothing answers those
 * changes by itself, so a test calls Respond with the number of the change when the metric needs
 * the server's answer.
 */
using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Ads;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.WorldMap;
using Vell.Tests.Profile;

namespace Vell.Tests.Ads;

public class AdRulesTests
{
    /// <param name="tags">Tags of the player's account. Freeloaders watch no ads, and players with a spender tier other than None have paid.</param>
    /// <param name="refusal">Why no interstitial is shown, or null if it is shown.</param>
    [Theory]
    [InlineData("", "post_combat_win", null)]
    [InlineData("'adwatcher:Freeloader','spendertier:None'", "open_loot", null)]
    [InlineData("'adwatcher:AdWatcher'", "post_combat_win", "Usertag does not allow for interstitial")]
    [InlineData("'spendertier:tier1'", "post_combat_win", "Usertag does not allow for interstitial")]
    [InlineData("", "home_reward_video", "Interstitial Ad does not exist")]
    [InlineData("", "elsewhere", "Interstitial Ad not available for placement")]
    public void Paying_players_and_ad_watchers_get_no_interstitials_but_can_still_watch_rewarded_ads(string tags, string placement, string? refusal)
    {
        // The rows write the tags in single quotes to stay readable, and the replacement turns
        // them into JSON: 'spendertier:tier1' gives {"userTags":["spendertier:tier1"]}, and an
        // empty string gives an empty list.
        using var profile = new TestProfile($"{{\"userTags\":[{tags.Replace('\'', '"')}]}}");
        InstallAds(profile.Container);
        var requiredNode = profile.Get<GameConstantsScriptable>().EconomyScriptable.BattleToCompleteBeforeInterstitial;
        // Completes the node that the settings demand. Without this, the refusal would be about
        // the map node, as in the next test, and not about the tags or the placement.
        profile.Maps.GetOrCreateMapProgress(requiredNode.GalaxyId)!.CreateNodeSave(requiredNode.ZoneId, requiredNode.NodeId).State = WorldMapNodeState.Complete;

        Assert.Equal(refusal, TryShowInterstitial(profile, placement));
        // Runs for refused and shown interstitials alike, so neither result may block the rewarded
        // ad that follows.
        Assert.Null(profile.Get<VellWaterfallAdManager>().DisplayRewardedPlacement("home_reward_video", ProfileModificationReason.AdWatch).Error);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Interstitial_ads_need_a_completed_map_node_and_are_off_if_the_settings_name_no_node(bool settingsNameNode)
    {
        using var profile = new TestProfile();
        InstallAds(profile.Container);
        // The empty settings reach the ad manager alone, and the rest of the profile keeps the
        // full ones. The binding has to come before the manager is first resolved, which happens
        // in TryShowInterstitial.
        if (!settingsNameNode) profile.Container.Bind<GameConstantsScriptable>().ToInstance(new() { EconomyScriptable = new() }).WhenInjectedInto<VellWaterfallAdManager>();
        // Both rows expect the same refusal: settings without a node count as a node that isn't
        // completed, not as a missing condition.
        Assert.Equal("Required map node not completed", TryShowInterstitial(profile, "post_combat_win"));
    }

    [Fact]
    public void A_rewarded_ad_tags_the_player_as_an_ad_watcher_for_a_set_number_of_battles()
    {
        using var profile = new TestProfile();
        profile.Container.Bind<AdWatcherMetric>().Single();
        var metric = profile.Get<AdWatcherMetric>();
        // Creating the metric is enough to send the first tag. Taking the changes also empties the
        // list, which the check for no changes below relies on.
        string firstChange = Assert.Single(profile.TakeSentChanges());
        Assert.StartsWith("Initialization", firstChange);
        Assert.Contains("adwatcher:Freeloader", firstChange);

        // The counters are stored in an item of the profile. The server hasn't created it yet, so changes to it have to wait.
        metric.ReportAdWatch(ProfileModificationReason.AdWatch);
        metric.ReportBattleFinish(ProfileModificationReason.BattleWin);
        Assert.Empty(profile.TakeSentChanges());
        profile.Respond(changeNumber: 1,
            """{ "createdCustomItem": [{ "type": "AdWatcher", "instanceID": "AdWatcherCustomItem", "createdItem": { "type": "AdWatcher", "instanceID": "AdWatcherCustomItem" } }] }""");
        // The ad and the battle that had to wait arrive together in one change, which bears the
        // reason of the battle.
        string nextChange = Assert.Single(profile.TakeSentChanges());
        Assert.StartsWith("BattleWin", nextChange);
        Assert.Contains("'BattleBetweenAdWatch':1,'WatchedAtLeastOneRewardedAd':true,'TotalAdWatched':1", nextChange);
        Assert.Contains("adwatcher:AdWatcher", nextChange);

        int battlesUntilFreeloader = profile.Get<GameConstantsScriptable>().EconomyScriptable.BattlesNeededToBeFreeloader;
        // Starts at 2 because the win above was the first battle after the ad. If the setting were
        // 3, battle 2 would keep the AdWatcher tag and battle 3 would bring back Freeloader.
        for (int battle = 2; battle <= battlesUntilFreeloader; battle++)
        {
            // Accepts the change that reported the previous battle. Its number is one higher than the battle's, because the first change created the item.
            profile.Respond(changeNumber: battle, "{}");
            profile.Step();
            metric.ReportBattleFinish(ProfileModificationReason.BattleLoss);
            Assert.Contains(battle < battlesUntilFreeloader ? "adwatcher:AdWatcher" : "adwatcher:Freeloader", Assert.Single(profile.TakeSentChanges()));
        }
    }

    [Theory]
    [InlineData("0", SpenderTier.None)]
    [InlineData("10.99", SpenderTier.tier1)]
    [InlineData("11", SpenderTier.tier2)]
    [InlineData("31", SpenderTier.tier4)]
    public void A_purchase_can_raise_the_spender_tier_but_never_lowers_it(string dollars, SpenderTier tierOfPrice)
    {
        using var profile = new TestProfile("""{"userTags":["spendertier:tier1"]}""");
        profile.Container.Bind<SpenderTierMetric>().Single();
        // Parsed independently of the machine's culture, because some cultures don't read the
        // point in 10.99 as a decimal separator.
        profile.Get<SpenderTierMetric>().ReportSpend(ProfileModificationReason.ShopRealMoney, decimal.Parse(dollars, System.Globalization.CultureInfo.InvariantCulture));
        var changes = profile.TakeSentChanges();
        // Compares by the order of the enum. The account starts at tier1, so 0 and 10.99 dollars
        // send nothing, while 11 dollars reach tier2 and send exactly one change.
        if (tierOfPrice <= SpenderTier.tier1) Assert.Empty(changes);
        else Assert.Contains("spendertier:" + tierOfPrice, Assert.Single(changes));
    }

    /// <summary>Returns why the interstitial is refused, or null if it is shown.</summary>
    static string? TryShowInterstitial(TestProfile profile, string placement) =>
        profile.Get<VellWaterfallAdManager>().DisplayInterstitialPlacement(placement, ProfileModificationReason.BattleAdWatch).Error?.Message;

    /// <summary>
    /// Call this before the ad manager is first resolved, since the manager is built from these
    /// bindings.
    /// </summary>
    static void InstallAds(Container container)
    {
        container.Bind<AudioPlayer>().ToNewComponentOnNewObject().Single();
        // Not needed, because only failed ads are reported and these never fail.
        container.Bind<IWaterfallAdsAnalyticsInterface>().ToInstance(null!);
        container.Bind<IAdServer>().Id("superSonic").To<OfflineAdServer>().Single();
        container.Bind<WaterfallAdsService>().Single();
        container.Bind<IAdPlacementProvider>().To<VellAdPlacements>().Single();
        container.Bind<AdWatcherMetric>().Single();
        container.Bind<VellWaterfallAdManager>().Single();
    }
}
