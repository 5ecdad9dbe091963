/*
 * Extends the tiered inventory record with boost levels and an energy amount tied to a point in
 * time. Parsing stops before changing anything if an id, the tier or the level is missing. After
 * that, each optional value that is absent keeps what the record already holds.
 */
using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>An owned hero in requests to the server and in its responses.</summary>
public class ProfileItemCharacter : ProfileItemTieredInventoryItem
{
    readonly List<int> boostLevels = [];

    public ProfileItemCharacter() { }

    public ProfileItemCharacter(
        string? baseID, string? instanceID, int tier, int level, int xp, IEnumerable<int>? boostLevels, EnergyAtTimestamp? energy)
        : base(baseID, instanceID, tier, level, xp)
    {
        // The levels are copied into the record's own list, so later changes to the caller's
        // collection have no effect here.
        this.boostLevels.AddRange(boostLevels ?? []);
        Energy = energy;
    }

    public EnergyAtTimestamp? Energy { get; set; }
    public IEnumerable<int> BoostLevels => boostLevels;
    public int NumBoosts => boostLevels.Count;

    /// <summary>Returns false if a value is missing or unknown. The record must not be used then.</summary>
    public bool TryParseFromDataContainer(IDataContainer container)
    {
        if (!container.TryGetStringValue("baseID", out string? baseID)
            || !container.TryGetStringValue("instanceID", out string? instanceID)
            || !container.TryGetIntValue("tier", out int tier)
            || !container.TryGetIntValue("level", out int level)) return false;

        (BaseID, InstanceID, Tier, Level) = (baseID, instanceID, tier, level);
        XP = container.GetIntValue("xp", XP);
        // Amount and report date only count together: if either is missing or the date is
        // unreadable, the present Energy stays and parsing still succeeds.
        if (container.TryGetIntValue("energy", out int energy)
            && DateTimeParser.TryParseISO8601DateStringUTC(container.GetStringValue("energyReportDate"), out var date))
        {
            Energy = new(date, energy);
        }
        if (container.TryGetLongListValue("boostLevels", out var levels))
        {
            // Cleared first, so that parsing into the same record again replaces the levels
            // instead of appending them.
            boostLevels.Clear();
            boostLevels.AddRange(levels.Select(each => (int)each));
        }
        return true;
    }
}
