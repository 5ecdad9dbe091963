using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;
using Vell.Game.Profile;
using Vell.Game.Services;
using Vell.Game.WorldMap;

namespace Vell.Game.Ads;

/// <summary>
/// Shows the game's advertisements. Players who watch videos or pay, and those who are still new, never get one that they didn't ask for.
/// </summary>
public sealed class VellWaterfallAdManager : IDisposable
{
    const float TimeoutSecondsPerServer = 5;

    readonly WaterfallAdsService waterfallAdsService;
    readonly IWaterfallAdsAnalyticsInterface analyticsReporter;
    readonly IVellUserTags userTags;
    readonly AudioPlayer audioplayer;
    readonly GameConstantsScriptable gameConstants;
    readonly WorldMapProgressManager worldMapProgressManager;
    readonly IAdPlacementProvider adPlacements;
    readonly AdWatcherMetric adWatcherMetric;

    /// <summary>Null while no advertisement is on the screen. It mutes only the music and the sounds of battles; <see cref="AdAudioManager"/> mutes the rest.</summary>
    Lens? mute;

    public VellWaterfallAdManager(
        WaterfallAdsService waterfallAdsService, IAdPlacementProvider adPlacements, AudioPlayer audioplayer, GameConstantsScriptable gameConstants,
        IVellUserTags userTags, WorldMapProgressManager worldMapProgressManager, AdWatcherMetric adWatcherMetric,
        [InjectOptional("admob")] IAdServer? admob, [InjectOptional("freewheel")] IAdServer? freeWheel, [InjectOptional("superSonic")] IAdServer? superSonic,
        IWaterfallAdsAnalyticsInterface analyticsReporter)
    {
        this.waterfallAdsService = waterfallAdsService;
        this.adPlacements = adPlacements;
        this.audioplayer = audioplayer;
        this.gameConstants = gameConstants;
        this.userTags = userTags;
        this.worldMapProgressManager = worldMapProgressManager;
        this.adWatcherMetric = adWatcherMetric;
        this.analyticsReporter = analyticsReporter;
        // In the order in which they are asked: the game's own advertisements come last.
        IAdServer?[] adServers = [admob, freeWheel, superSonic];
        foreach (string placement in adPlacements.RewardedAdPlacements) Create(placement, PlacementAdType.Rewarded);
        foreach (string placement in adPlacements.InterstitialAdPlacements) Create(placement, PlacementAdType.Interstitial);
        waterfallAdsService.PreloadAll();

        void Create(string placement, PlacementAdType type)
        {
            waterfallAdsService.CreatePlacement(placement, type, TimeoutSecondsPerServer);
            for (int i = 0; i < adServers.Length; i++)
                if (adServers[i] is { } server) waterfallAdsService.InstallAdServerToPlacement(placement, server, requirements: null, priority: i);
        }
    }

    public event Action? StartDisplayingAd;
    public event Action? EndDisplayingAd;

    /// <summary>Whether the player has ever paid real money. Such players are never shown an advertisement that they didn't ask for.</summary>
    public bool HasPaid => IsTaggedOtherThan(VellUserTag.spendertier, nameof(SpenderTier.None));

    public void PreloadPlacement(string placement) => waterfallAdsService.PreloadAd(placement);
    public bool PlacementAvailable(string placement) => waterfallAdsService.IsAdAvailable(placement);
    public bool InterstitialAdIsAvailable(string placement) => PlacementAvailable(placement);
    public bool RewardedVideoIsAvailable(string placement) => PlacementAvailable(placement) && waterfallAdsService.HasRewardedVideo(placement);
    public RewardedInformation? GetRewardInfo(string placement) => waterfallAdsService.GetRewardInfo(placement);

    /// <summary>
    /// Resolves when the player has seen the advertisement to its end. The caller must then grant the reward. The game is muted meanwhile.
    /// Rejected at once while another advertisement is on the screen.
    /// </summary>
    public IPromise<AdServerInfo> DisplayRewardedPlacement(string placement, ProfileModificationReason reason)
    {
        if (mute != null) return new Deferred<AdServerInfo>().Reject(new("Another advertisement is on the screen"));
        mute = audioplayer.MuteAll();
        Snitch.Log("WaterfallAdManager: Displaying Normal Ad");
        string adSource = waterfallAdsService.GetAdServer(placement);
        StartDisplayingAd?.Invoke();
        return waterfallAdsService.DisplayAd(placement)
            .Always(() =>
            {
                LensUtilities.FlushLens(ref mute);
                EndDisplayingAd?.Invoke();
            })
            .Done(_ => adWatcherMetric.ReportAdWatch(reason))
            .Fail(_ => analyticsReporter.ReportFailedAdWatch(placement, adSource));
    }

    /// <summary>
    /// Rejected at once for players who are spared interstitials. Callers should continue in either case. Interstitials are displayed in the same way as
    /// rewarded videos, so they count as watched advertisements, too.
    /// </summary>
    public IPromise<AdServerInfo> DisplayInterstitialPlacement(string placement, ProfileModificationReason reason) =>
        GetRefusal(placement) is { } refusal ? new Deferred<AdServerInfo>().Reject(new(refusal)) : DisplayRewardedPlacement(placement, reason);

    /// <summary>Returns why no interstitial may be shown, or null if one may.</summary>
    string? GetRefusal(string placement)
    {
        if (IsTaggedOtherThan(VellUserTag.adwatcher, nameof(AdWatcherTagValues.Freeloader)) || HasPaid)
            return "Usertag does not allow for interstitial";
        if (!PlacementAvailable(placement))
        {
            Snitch.Log($"Ad Manager: {placement} does not exist or has no advertisement now");
            return "Interstitial Ad not available for placement";
        }
        if (!HasCompletedRequiredNode()) return "Required map node not completed";
        return adPlacements.InterstitialAdPlacements.Contains(placement) ? null : "Interstitial Ad does not exist";
    }

    /// <summary>The audio player outlives the game's scenes. If an advertisement ends together with them, the sound must be turned on again here.</summary>
    public void Dispose() => LensUtilities.FlushLens(ref mute);

    bool IsTaggedOtherThan(VellUserTag tag, string value) =>
        userTags.TryGetEnumTagValue(tag.ToString(), out string? actual) && !actual.Equals(value, StringComparison.OrdinalIgnoreCase);

    bool HasCompletedRequiredNode()
    {
        var node = gameConstants.EconomyScriptable.BattleToCompleteBeforeInterstitial;
        return worldMapProgressManager.GetExistingMapProgress(node.GalaxyId)?.GetExistingNodeSave(node.ZoneId, node.NodeId)?.State == WorldMapNodeState.Complete;
    }
}
