namespace Vell.Game.Model;

/// <summary>How likely a loot box gives something of a star tier, from 0 to 1.</summary>
public readonly struct LootChance(int starTier, float chance)
{
    public readonly int StarTier = starTier;
    public readonly float Chance = chance;
}
