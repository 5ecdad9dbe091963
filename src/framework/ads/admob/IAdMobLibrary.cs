using Kestra.Vantrel.WaterfallAds;

namespace Kestra.Vantrel.Ads;

/// <summary>The network's own library, which only builds for its platforms bring along.</summary>
public interface IAdMobLibrary
{
    /// <summary>Begins to load at once.</summary>
    IAdMobAd Load(PlacementAdType type, string adUnit, AdMobRequest request);
}

/// <summary>One advertisement, to be shown once.</summary>
public interface IAdMobAd
{
    bool IsLoaded { get; }
    void Show();

    event Action? Loaded;
    event Action<string>? FailedToLoad;

    /// <summary>The viewer tapped it and looks at what it is about.</summary>
    event Action? LeavingApplication;
    event Action? Closed;
    event Action<RewardedInformation>? Rewarded;
}

public sealed record AdMobRequest(bool TagForChildDirectedTreatment, IReadOnlyList<string> TestDevices, IReadOnlyDictionary<string, string> Extras);
