namespace Vell.Game.Profile;

/// <summary>An owned alien or hero, as the server knows it.</summary>
public class ProfileItemTieredInventoryItem(string? baseID = null, string? instanceID = null, int tier = 0, int level = 0, int xp = 0)
    : ProfileItemInventoryItem(baseID, instanceID)
{
    public int Tier { get; set; } = tier;
    public int Level { get; set; } = level;
    public int XP { get; set; } = xp;

    public override bool IsValid => base.IsValid && Tier > 0 && Level > 0 && XP >= 0;
}
