namespace Vell.Game.Shop;

/// <summary>Defines for which players an offer is meant.</summary>
public struct LiveDataConditional
{
    public List<string> HasAllTags;
}
