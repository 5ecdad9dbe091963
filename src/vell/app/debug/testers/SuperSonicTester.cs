using Kestra.Vantrel.WaterfallAds;

namespace Vell.App.Debug;

/// <summary>Requests an advertisement from one network, without asking those that come before it.</summary>
public sealed class SuperSonicTester : Component
{
    /// <summary>Whether to request a video with a reward. Otherwise an advertisement without one is requested.</summary>
    [Authored] public bool RewardedVideo;
    [Authored] public string Placement = "";

    [Inject] readonly SuperSonicService superSonicService = null!;

    public void TestSuperSonicAd()
    {
        if (RewardedVideo) superSonicService.LoadRewardedVideoAd(Placement);
        else superSonicService.LoadInterstitialAd(Placement);
    }
}
