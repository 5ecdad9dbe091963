using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>Preloads and shows one network's advertisements. A placement is a place in the game where they appear.</summary>
public interface IAdMobService
{
    /// <summary>Shows the preloaded advertisement. Resolves when the viewer taps it. Rejected if there is none, or if the viewer closes it without a tap.</summary>
    IPromise LoadInterstitialAd(string placement);

    /// <summary>Shows the preloaded video and resolves with the reward. Rejected if there is none, or if the viewer closes it too early.</summary>
    IPromise<RewardedInformation> LoadRewardedVideoAd(string placement);

    /// <summary>Loads a new advertisement, which replaces the one preloaded for the same placement.</summary>
    IPromise PreloadInterstitialPlacement(string placement);

    /// <inheritdoc cref="PreloadInterstitialPlacement"/>
    IPromise PreloadRewardPlacement(string placement);

    bool HasAd(string placement);
}

public interface IAdmobConfigurator
{
    bool DisableAds { get; }
    bool PreloadOnStart { get; }
}

public interface IAdmobPlacementMapper
{
    /// <summary>Null if the placement has no ad unit.</summary>
    string? AdUnitIdForPlacement(string placement);
    IEnumerable<string> AllPlacements { get; }
}

public sealed class NoAdmobPlacementException(string message = "No admob placement available") : Exception(message);
