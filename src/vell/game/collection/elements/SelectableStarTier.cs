namespace Vell.Game.Collection;

/// <summary>A star tier as a payload that screens ask for: always one that exists.</summary>
public sealed class SelectableStarTier(int tier)
{
    public int Tier => Math.Clamp(tier, 1, 5);
}
