/*
 * Names the advertisement placements and lists them by kind for the rest of the game.
 * VellWaterfallAdManager goes through both lists in its constructor and creates each entry with
 * its ad servers, so a new constant also has to be added to a list here.
 */
namespace Vell.Game.Ads;

/// <summary>The places where players can choose to watch a video for a reward.</summary>
public static class AdPlacement
{
    public const string StoreRewardVideo = "store_reward_video";
    public const string OpenLootRewardVideo = "open_loot_reward_video";
    public const string BattleEndWinRewardVideo = "battle_end_win_reward_video";

    /// <summary>A crystal in the shop.</summary>
    public const string StoreRewardTorkBox = "store_reward_tork_box";
    public const string StoreRewardCurrencyBasic = "store_reward_currency_basic";
    public const string StoreRewardCurrencyPremium = "store_reward_currency_premium";
    public const string HomeRewardVideo = "home_reward_video";
}

/// <summary>The places where an advertisement may appear without being asked for.</summary>
public static class InterstitialAdPlacement
{
    public const string PostCombatWin = "post_combat_win";
    public const string PostCombatLose = "post_combat_lose";
    public const string OpenLoot = "open_loot";
}

public interface IAdPlacementProvider
{
    IReadOnlyList<string> RewardedAdPlacements { get; }
    IReadOnlyList<string> InterstitialAdPlacements { get; }
}

public sealed class VellAdPlacements : IAdPlacementProvider
{
    /// <summary>
    /// In the editor, AdsInstaller's simulated servers also go through this list, to give each
    /// placement a reward of one "Virtual Item".
    /// </summary>
    public IReadOnlyList<string> RewardedAdPlacements { get; } =
    [
        AdPlacement.StoreRewardVideo, AdPlacement.OpenLootRewardVideo, AdPlacement.BattleEndWinRewardVideo, AdPlacement.StoreRewardTorkBox,
        AdPlacement.StoreRewardCurrencyBasic, AdPlacement.StoreRewardCurrencyPremium, AdPlacement.HomeRewardVideo,
    ];

    /// <summary>
    /// VellWaterfallAdManager refuses interstitials for placements that aren't listed here. For 60
    /// seconds after a declined video, HouseAds reports the two post-combat placements as capped,
    /// but not OpenLoot.
    /// </summary>
    public IReadOnlyList<string> InterstitialAdPlacements { get; } =
        [InterstitialAdPlacement.PostCombatWin, InterstitialAdPlacement.PostCombatLose, InterstitialAdPlacement.OpenLoot];
}
