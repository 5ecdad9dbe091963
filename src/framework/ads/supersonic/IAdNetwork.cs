namespace Kestra.Vantrel.WaterfallAds;

/// <summary>An ad network that loads and shows advertisements. Its events may be raised during the call that causes them.</summary>
public interface IAdNetwork
{
    /// <summary>Starts to raise events. Called once all handlers are subscribed.</summary>
    void Begin();

    /// <summary>Ends with <see cref="InterstitialReady"/> or <see cref="InterstitialLoadFailed"/>.</summary>
    void LoadInterstitial();
    bool IsInterstitialReady { get; }

    /// <summary>Ends with <see cref="InterstitialShown"/> or <see cref="InterstitialShowFailed"/>, and then <see cref="InterstitialClosed"/>.</summary>
    void ShowInterstitial(string placement);

    /// <summary>Ends with <see cref="VideoClosed"/>, and <see cref="VideoRewarded"/> before or soon after it, or with <see cref="VideoShowFailed"/>.</summary>
    void ShowRewardedVideo(string placement);

    /// <summary>Whether the player has reached the limit of advertisements for this placement.</summary>
    bool IsCapped(string placement);

    /// <summary>Returns the reward for watching a video. Null if the network doesn't know the placement.</summary>
    RewardedInformation? GetReward(string placement);

    // Events with two texts pass the placement and the reason of the failure. A single text is the placement, but for InterstitialLoadFailed the reason.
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
