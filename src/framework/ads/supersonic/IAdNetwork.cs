namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Where advertisements come from and who shows them. Its events may come inside the calls that cause them.</summary>
public interface IAdNetwork
{
    /// <summary>Begins to report; called once everybody listens.</summary>
    void Begin();

    /// <summary>Ends with <see cref="InterstitialReady"/> or <see cref="InterstitialLoadFailed"/>.</summary>
    void LoadInterstitial();
    bool IsInterstitialReady { get; }

    /// <summary>Ends with <see cref="InterstitialShown"/> or <see cref="InterstitialShowFailed"/>, and then <see cref="InterstitialClosed"/>.</summary>
    void ShowInterstitial(string placement);

    /// <summary>Ends with <see cref="VideoClosed"/>, and <see cref="VideoRewarded"/> before or soon after it, or with <see cref="VideoShowFailed"/>.</summary>
    void ShowRewardedVideo(string placement);

    /// <summary>The player has seen enough there for now.</summary>
    bool IsCapped(string placement);

    /// <summary>What a video brings there; null when the network doesn't know the placement.</summary>
    RewardedInformation? GetReward(string placement);

    event Action? InterstitialReady;
    event Action<string>? InterstitialLoadFailed;
    event Action<string>? InterstitialShown;
    event Action<string, string>? InterstitialShowFailed;
    event Action? InterstitialClosed;
    event Action<bool>? VideoAvailabilityChanged;
    event Action<string, RewardedInformation>? VideoRewarded;
    event Action<string>? VideoClosed;
    event Action<string, string>? VideoShowFailed;
}
