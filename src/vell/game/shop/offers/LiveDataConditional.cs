namespace Vell.Game.Shop;

/// <summary>Who an offer is meant for.</summary>
public struct LiveDataConditional
{
    public List<string> HasAllTags;
}
