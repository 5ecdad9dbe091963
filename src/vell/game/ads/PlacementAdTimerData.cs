namespace Vell.Game.Ads;

/// <summary>How often places may show an advertisement.</summary>
public sealed class PlacementAdTimerData : Asset
{
    [Authored] public string id = "";
    [Authored] public string[] placements = [];

    /// <summary>In seconds, as is the other.</summary>
    [Authored] public float timeBetweenAds;
    [Authored] public float timeBeforeFirstAd;
}
