using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.WaterfallAds;

public interface IWaterfallAdsService
{
    void PreloadAd(string placement);
    void PreloadAll();
    IEnumerable<string> AllPlacements();

    /// <summary>However it ends, the next one is preloaded at once.</summary>
    IPromise<AdServerInfo> DisplayAd(string placement);
    RewardedInformation? GetRewardInfo(string placement);
    bool HasRewardedVideo(string placement);
    bool IsAdAvailable(string placement);

    /// <summary>The network that had the latest one; empty before the first.</summary>
    string GetAdServer(string placement);
}

/// <summary>The places where advertisements may come, by name.</summary>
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
        if (Find(placement) is { } found) found.InstallPlacementAdService(placementAdService);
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
        if (Find(placement) is not { } found)
            return new Deferred<AdServerInfo>().Reject(new($"WaterfallAdsManager:'{placement}' placement not found"));
        return found.ShowAd().Always(found.PreloadAd);
    }

    public RewardedInformation? GetRewardInfo(string placement) => HasRewardedVideo(placement) ? Find(placement)!.RewardInformation() : null;
    public bool HasRewardedVideo(string placement) => Find(placement)?.HasRewardVideo() == true;

    public bool IsAdAvailable(string placement)
    {
        if (Find(placement) is { } found) return found.HasAd();
        Snitch.Log($"WaterfallAdsManager: Placement {placement} does not exist");
        return false;
    }

    public string GetAdServer(string placement) => Find(placement)?.CurrentAdSource ?? "";

    PlacementAd? Find(string placement) => PlacementInfos.GetValueOrDefault(placement);
}
