using Kestra.Vantrel.WaterfallAds;

namespace Vell.App.Debug;

/// <summary>Asks one network for an advertisement, without those that come before it.</summary>
public sealed class SuperSonicTester : Component
{
    /// <summary>False: one that brings nothing.</summary>
    [Authored] public bool RewardedVideo;
    [Authored] public string Placement = "";

    [Inject] readonly SuperSonicService superSonicService = null!;

    public void TestSuperSonicAd()
    {
        if (RewardedVideo) superSonicService.LoadRewardedVideoAd(Placement);
        else superSonicService.LoadInterstitialAd(Placement);
    }
}
