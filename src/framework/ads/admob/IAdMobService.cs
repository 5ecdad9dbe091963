using Kestra.Vantrel.Util.Promise;
using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>One network's advertisements by the places in the game where they come.</summary>
public interface IAdMobService
{
    /// <summary>Shows what was preloaded; rejected when there is nothing, or when the viewer closes it.</summary>
    IPromise LoadInterstitialAd(string placement);

    /// <summary>The same for a video; it resolves with what the viewer has earned.</summary>
    IPromise<RewardedInformation> LoadRewardedVideoAd(string placement);

    /// <summary>Instead of what was preloaded there before.</summary>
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
    /// <summary>Null when nothing is booked there.</summary>
    string? AdUnitIdForPlacement(string placement);
    IEnumerable<string> AllPlacements { get; }
}

public sealed class NoAdmobPlacementException(string message = "No admob placement available") : Exception(message);
