using Vell.Game.Ads;
using Vell.Game.Profile;

namespace Vell.App.Debug;

/// <summary>Loads the advertisement of one placement and shows it once after a delay, in the way that the game shows a video.</summary>
public sealed class GRBWaterfallAdsTester : Component
{
    [Authored] public string Placement = "";

    /// <summary>Seconds until the advertisement is shown. With 0 it is only loaded.</summary>
    [Authored] public float LoadAdAfter = 2;

    [Inject] readonly VellWaterfallAdManager adsManager = null!;

    protected override void Start() => adsManager.PreloadPlacement(Placement);

    protected override void Frame()
    {
        if (LoadAdAfter <= 0) return;
        LoadAdAfter -= World.Time.Delta;
        if (LoadAdAfter <= 0) adsManager.DisplayRewardedPlacement(Placement, ProfileModificationReason.Debug);
    }
}
