namespace Kestra.Vantrel;

/// <summary>Country codes, separated by commas.</summary>
public sealed class RegionSetScriptable : Asset
{
    public string Regions = "";
}

/// <summary>The codes of one asset.</summary>
public class RegionSet(IEnumerable<string> codes)
{
    readonly HashSet<string> regions = [.. codes];

    public IReadOnlySet<string> Regions => regions;
}

/// <summary>Reads each set of regions once.</summary>
public class RegionSetDatabase
{
    readonly Dictionary<RegionSetScriptable, RegionSet> regionMap = [];

    public RegionSetDatabase([VantrelInjectOptional] IReadOnlyList<RegionSetScriptable>? sets = null)
    {
        foreach (var set in sets ?? []) GetRegionSet(set);
    }

    public RegionSet GetRegionSet(RegionSetScriptable s)
    {
        if (!regionMap.TryGetValue(s, out var set))
            regionMap[s] = set = new(s.Regions.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
        return set;
    }
}
