using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;
using Vell.Framework.AssetBundles;

namespace Kestra.Vantrel.Ads;

/// <summary>Writes a line to the log instead of showing an advertisement. For development only: release builds reject every request.</summary>
public class OfflineAdmobService : Component
{
    [InjectOptional] readonly IAdmobPlacementMapper? placementMapper;
    [InjectOptional] readonly IAdmobConfigurator? configurator;
    [InjectOptional] readonly IReleaseBuildService? buildConfigurator;

    /// <summary>Whether requests succeed and write their line to the log. Otherwise they are rejected.</summary>
    [Authored] public bool AlertAboutPlacements { get; set; }

    /// <summary>How long a request takes to succeed, in seconds of real time.</summary>
    [Authored] public float AlertAboutPlacementsDelay { get; set; }

    public IPromise LoadAd(string placement)
    {
        var promise = new Deferred();
        if (configurator?.DisableAds == true) return promise.Reject(new NoAdmobPlacementException(AdMobService.AdsAreDisabled));
        StartRoutine(Simulate(placement, promise));
        return promise;
    }

    protected virtual string GetLogMessage(string placement) => $"~Ad! ~id: '{placement}' (this is for test purposes only)";

    IEnumerator Simulate(string placement, Deferred promise)
    {
        string? refusal = buildConfigurator?.IsReleaseBuild == true ? "Offline ad notifications disabled in release builds"
            : !AlertAboutPlacements ? "AlertAboutPlacements is set to false"
            : placementMapper?.AdUnitIdForPlacement(placement) == null ? $"No ad unit id for placement '{placement}' in mapper"
            : null;
        if (refusal != null)
        {
            promise.Reject(new NoAdmobPlacementException(refusal));
            yield break;
        }
        float start = World.Time.RealSinceStart;
        while (World.Time.RealSinceStart - start < AlertAboutPlacementsDelay) yield return null;
        World.Log.Write(GetLogMessage(placement));
        promise.Resolve();
    }
}

/// <summary>Stands in for the ad network. Claims to have an advertisement for every placement, and all rewards are empty.</summary>
public sealed class GeneralOfflineAdService : OfflineAdmobService, IAdMobService
{
    public GeneralOfflineAdService() => AlertAboutPlacements = true;

    public IPromise LoadInterstitialAd(string placement) => LoadAd(placement);

    public IPromise<RewardedInformation> LoadRewardedVideoAd(string placement) =>
        LoadAd(placement).Then(static () => new Deferred<RewardedInformation>().Resolve(new(item: "", amount: 0)));

    public IPromise PreloadInterstitialPlacement(string placement) => new Deferred().Resolve();
    public IPromise PreloadRewardPlacement(string placement) => new Deferred().Resolve();
    public bool HasAd(string placement) => true;

    protected override string GetLogMessage(string placement) => "Offline Advertisement Received";
}
