namespace Vell.Framework.AssetBundles;

/// <summary>An asset that may come from several sources, in an order that its authors choose.</summary>
public interface IPrioritizedBundledData
{
    string Identifier { get; }
    int Priority { get; }
}

/// <summary>Gathers assets from the program's own content and from the live content.</summary>
public static class LiveOpsPayloadUtility
{
    /// <summary>Those of the folder first, then bundle by bundle.</summary>
    public static List<T> LoadFromResourcesAndBundles<T>(string? resourcesDirectory, LiveOpsPayloadCollection? collection) where T : class
    {
        var all = new List<T>();
        if (resourcesDirectory != null) all.AddRange(World.Current.Resources.LoadAll<T>(resourcesDirectory));
        if (collection != null) all.AddRange(collection.OrderedPayloads.SelectMany(payload => payload.MainBundle.LoadAll<T>()));
        return all;
    }

    /// <summary>The highest priority first, equal ones by identifier.</summary>
    public static List<T> LoadFromResourcesAndBundlesPrioritized<T>(string? resourcesDirectory, LiveOpsPayloadCollection? collection)
        where T : class, IPrioritizedBundledData =>
        [.. LoadFromResourcesAndBundles<T>(resourcesDirectory, collection)
            .OrderByDescending(asset => asset.Priority).ThenBy(asset => asset.Identifier, StringComparer.Ordinal)];
}
