using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>The ad network's library, which only builds for its platforms contain.</summary>
public interface IAdMobLibrary
{
    /// <summary>Starts to load an advertisement at once.</summary>
    IAdMobAd Load(PlacementAdType type, string adUnit, AdMobRequest request);
}

/// <summary>An advertisement that can be shown once.</summary>
public interface IAdMobAd
{
    bool IsLoaded { get; }
    void Show();

    event Action? Loaded;
    event Action<string>? FailedToLoad;

    /// <summary>Raised when the viewer taps the advertisement, which leads out of the game.</summary>
    event Action? LeavingApplication;
    event Action? Closed;
    event Action<RewardedInformation>? Rewarded;
}

/// <param name="Extras">Further options, with the keys that the network defines.</param>
public sealed record AdMobRequest(bool TagForChildDirectedTreatment, IReadOnlyList<string> TestDevices, IReadOnlyDictionary<string, string> Extras);
