using Kestra.Vantrel.WaterfallAds;

namespace Vell.Game.Ads;

/// <summary>The game's own advertisements, in place of a network's. They are always available and use no connection.</summary>
public sealed class HouseAds(World world, Instantiator instantiator, DeclinedVideo declined) : IAdNetwork
{
    readonly RewardedInformation reward = new("Virtual Item", amount: 1);
    bool isShowing;

    /// <summary>
    /// Counts on after the last poster: <see cref="HouseAdScreen"/> then starts again with the first. Null before the first advertisement, whose poster is
    /// random because most players see only one a day.
    /// </summary>
    int? nextPoster;

    public bool IsInterstitialReady => true;

    public event Action? InterstitialReady;
    public event Action<string>? InterstitialLoadFailed { add { } remove { } }
    public event Action<string>? InterstitialShown;
    public event Action<string, string>? InterstitialShowFailed;
    public event Action? InterstitialClosed;
    public event Action<bool>? VideoAvailabilityChanged;
    public event Action<string, RewardedInformation>? VideoRewarded;
    public event Action<string>? VideoClosed;
    public event Action<string, string>? VideoShowFailed;

    public void Begin() => VideoAvailabilityChanged?.Invoke(true);
    public void LoadInterstitial() => InterstitialReady?.Invoke();
    public bool IsCapped(string placement) =>
        placement is InterstitialAdPlacement.PostCombatWin or InterstitialAdPlacement.PostCombatLose && declined.IsRecent;
    public RewardedInformation GetReward(string placement) => reward;

    /// <summary>Reports the advertisement as shown only when it is closed. Callers then continue the game, which the player shouldn't miss.</summary>
    public void ShowInterstitial(string placement)
    {
        if (isShowing) InterstitialShowFailed?.Invoke(placement, "Another advertisement is on the screen");
        else Show(isRewarded: false, _ =>
        {
            InterstitialShown?.Invoke(placement);
            InterstitialClosed?.Invoke();
        });
    }

    public void ShowRewardedVideo(string placement)
    {
        if (isShowing) VideoShowFailed?.Invoke(placement, "Another advertisement is on the screen");
        else Show(isRewarded: true, wasSeen =>
        {
            // Reported as a failure, so that no caller waits for a reward.
            if (!wasSeen) VideoShowFailed?.Invoke(placement, "The player closed the video before its end");
            else
            {
                VideoRewarded?.Invoke(placement, reward);
                VideoClosed?.Invoke(placement);
            }
        });
    }

    void Show(bool isRewarded, Action<bool> whenClosed)
    {
        isShowing = true;
        int poster = nextPoster ?? world.Random.Range(0, HouseAdTemplate.Posters.Length);
        nextPoster = poster + 1;
        instantiator.Copy<HouseAdScreen>(HouseAdScreen.Template).Show(poster, isRewarded, wasSeen =>
        {
            isShowing = false;
            whenClosed(wasSeen);
        });
    }
}
