/*
 * Turns an asset's comma-separated codes into a set for lookups, which the database builds on
 * first request and then hands out again.
 */
namespace Kestra.Vantrel;

/// <summary>Country codes, separated by commas.</summary>
public sealed class RegionSetScriptable : Asset
{
    public string Regions = "";
}

/// <summary>The country codes of one asset.</summary>
public class RegionSet(IEnumerable<string> codes)
{
    /// <summary>
    /// Matches exact case: "de" isn't found in a set that holds "DE".
    /// </summary>
    readonly HashSet<string> regions = [.. codes];

    public IReadOnlySet<string> Regions => regions;
}

/// <summary>Parses each set of regions only once.</summary>
public class RegionSetDatabase
{
    readonly Dictionary<RegionSetScriptable, RegionSet> regionMap = [];

    public RegionSetDatabase([InjectOptional] IReadOnlyList<RegionSetScriptable>? sets = null)
    {
        foreach (var set in sets ?? []) GetRegionSet(set);
    }

    public RegionSet GetRegionSet(RegionSetScriptable asset)
    {
        // The text " DE, ,FR" gives "DE" and "FR". Later changes to the text don't reach a set
        // already stored.
        if (!regionMap.TryGetValue(asset, out var set))
            regionMap[asset] = set = new(asset.Regions.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
        return set;
    }
}
