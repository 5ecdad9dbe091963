using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

public interface IWaterfallAdsService
{
    void PreloadAd(string placement);
    void PreloadAll();
    IEnumerable<string> AllPlacements();

    /// <summary>Shows an advertisement. The next one is preloaded right afterwards, even if this one fails.</summary>
    IPromise<AdServerInfo> DisplayAd(string placement);

    /// <summary>Null while no rewarded video is ready, or if its ad server doesn't tell the reward in advance.</summary>
    RewardedInformation? GetRewardInfo(string placement);
    bool HasRewardedVideo(string placement);
    bool IsAdAvailable(string placement);

    /// <summary>The ID of the server that had the last preloaded advertisement. Empty if there was none yet.</summary>
    string GetAdServer(string placement);
}

/// <summary>Manages the ad placements of the game by name. In a "waterfall", each placement asks its ad servers one after the other.</summary>
public sealed class WaterfallAdsService : IWaterfallAdsService
{
    readonly Dictionary<string, PlacementAd> PlacementInfos = [];

    public bool PlacmentExist(string placement) => PlacementInfos.ContainsKey(placement);

    public void CreatePlacement(string placement, PlacementAdType adType, float timeoutPerService) =>
        PlacementInfos.Add(placement, new(placement, timeoutPerService, adType));

    public void InstallAdServerToPlacement(string placement, IAdServer adServer, IReadOnlyList<IWaterfallAdsRequirement>? requirements, int priority) =>
        InstallPlacementAdServiceToPlacement(placement, new(adServer, requirements, priority));

    public void InstallPlacementAdServiceToPlacement(string placement, PlacementAdService placementAdService)
    {
        if (Find(placement) is { } placementAd) placementAd.InstallPlacementAdService(placementAdService);
        else Snitch.Log($"WaterfallAdsManager: Placement {placement} does not exist, cannot install Ad Server");
    }

    public void PreloadAd(string placement) => Find(placement)?.PreloadAd();

    public void PreloadAll()
    {
        foreach (var placement in PlacementInfos.Values) placement.PreloadAd();
    }

    public IEnumerable<string> AllPlacements() => PlacementInfos.Keys;

    public IPromise<AdServerInfo> DisplayAd(string placement)
    {
        if (Find(placement) is not { } placementAd)
            return new Deferred<AdServerInfo>().Reject(new($"WaterfallAdsManager:'{placement}' placement not found"));
        return placementAd.ShowAd().Always(placementAd.PreloadAd);
    }

    public RewardedInformation? GetRewardInfo(string placement) => HasRewardedVideo(placement) ? Find(placement)!.RewardInformation() : null;
    public bool HasRewardedVideo(string placement) => Find(placement)?.HasRewardVideo() == true;

    public bool IsAdAvailable(string placement)
    {
        if (Find(placement) is { } placementAd) return placementAd.HasAd();
        Snitch.Log($"WaterfallAdsManager: Placement {placement} does not exist");
        return false;
    }

    public string GetAdServer(string placement) => Find(placement)?.CurrentAdSource ?? "";

    PlacementAd? Find(string placement) => PlacementInfos.GetValueOrDefault(placement);
}
