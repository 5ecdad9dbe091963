namespace Vell.Game.Model;

/// <summary>The chance that a crystal contains something of a given star tier, between 0 and 1.</summary>
public readonly struct LootChance(int starTier, float chance)
{
    public readonly int StarTier = starTier;
    public readonly float Chance = chance;
}
