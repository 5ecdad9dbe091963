namespace Vell.Game.Collection;

/// <summary>A star tier as a payload that screens ask for.</summary>
public sealed class SelectableStarTier(int tier)
{
    public int Tier => tier;
}
