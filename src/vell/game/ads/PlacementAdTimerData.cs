namespace Vell.Game.Ads;

/// <summary>Defines how often certain placements may show an advertisement. Not used by the game.</summary>
public sealed class PlacementAdTimerData : Asset
{
    [Authored] public string id = "";
    [Authored] public string[] placements = [];

    /// <summary>In seconds, like <see cref="timeBeforeFirstAd"/>.</summary>
    [Authored] public float timeBetweenAds;
    [Authored] public float timeBeforeFirstAd;
}
