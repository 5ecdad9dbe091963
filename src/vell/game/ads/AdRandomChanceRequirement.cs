using Kestra.Vantrel.WaterfallAds;

namespace Vell.Game.Ads;

/// <summary>Limits an ad server to a random share of a placement's advertisements. Not used by the game.</summary>
/// <param name="chance">Between 0 (none) and 1 (all).</param>
public sealed class AdRandomChanceRequirement(World world, float chance = 1) : IWaterfallAdsRequirement
{
    public bool FullfillsRequirement()
    {
        if (chance >= 1 || world.Random.Value < chance) return true;
        Snitch.Log("Does not fullfill random chance requirement");
        return false;
    }
}
