using Kestra.Vantrel.WaterfallAds;

namespace Vell.App.Debug;

/// <summary>Shows the advertisement of any placement, even to players to whom the game would show none.</summary>
public sealed class WaterfallAdsTester : Component
{
    [Authored] public DropDown DropDown = null!;

    [Inject] readonly IWaterfallAdsService waterfallAdsService = null!;

    public void TestWaterfallAd()
    {
        if (DropDown.Options.Count > 0) waterfallAdsService.DisplayAd(DropDown.Options[DropDown.SelectedIndex].Text);
    }

    public void PreloadWaterfallAd() => waterfallAdsService.PreloadAll();

    protected override void Start() => DropDown.Add(waterfallAdsService.AllPlacements().Select(static placement => (DropDownOption)placement));
}
