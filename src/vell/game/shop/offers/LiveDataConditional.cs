namespace Vell.Game.Shop;

/// <summary>Defines for which players an offer is meant. Stored with the offer, but the shop shows it to all players.</summary>
public struct LiveDataConditional
{
    public List<string> HasAllTags;
}
