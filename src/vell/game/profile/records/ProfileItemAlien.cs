/*
 * Adds an archetype to the tiered inventory record and copies the whole to and from data
 * containers. Reading gathers the required values in locals and assigns them together, so a failed
 * read leaves the record as it was. Experience is optional in both directions.
 */
using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>An owned alien in requests to the server and in its responses.</summary>
public class ProfileItemAlien(
    string? baseID = null, string? archetypeID = null, string? instanceID = null, int tier = 0, int level = 0, int xp = 0)
    : ProfileItemTieredInventoryItem(baseID, instanceID, tier, level, xp)
{
    public string? ArchetypeID { get; set; } = archetypeID;

    public override bool IsValid => base.IsValid && !string.IsNullOrEmpty(ArchetypeID);

    /// <summary>Returns false if a value is missing or unknown. The record must not be used then.</summary>
    public bool TryParseFromDataContainer(IDataContainer container)
    {
        if (!container.TryGetStringValue("baseID", out string? baseID)
            || !container.TryGetStringValue("archetypeID", out string? archetypeID)
            || !container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("tier", out int tier)
            || !container.TryGetIntValue("level", out int level)) return false;

        (BaseID, ArchetypeID, InstanceID, Tier, Level) = (baseID, archetypeID, instanceID, tier, level);
        // A missing value keeps the present XP, which is 0 in a record made with the defaults.
        XP = container.GetIntValue("xp", XP);
        return true;
    }

    public void WriteIntoDataContainer(IMutableDataContainer container)
    {
        // The "!" operators check nothing at run time; IsValid tells whether the ids are set.
        container.SetValue("baseID", BaseID!);
        container.SetValue("archetypeID", ArchetypeID!);
        container.SetValue("instanceID", InstanceID!);
        container.SetValue("tier", Tier);
        container.SetValue("level", Level);
        // Zero is left out, and a fresh record that reads such a container ends up with 0 again.
        if (XP > 0) container.SetValue("xp", XP);
    }
}
