namespace Vell.Framework.AssetBundles;

// Not used by the game: all types in this file.

/// <summary>An asset that may come from several sources and is sorted by an authored priority, the highest first.</summary>
public interface IPrioritizedBundledData
{
    string Identifier { get; }
    int Priority { get; }
}

/// <summary>Gathers assets from the program's own content and from the live content.</summary>
public static class LiveOpsPayloadUtility
{
    /// <summary>Returns the assets in the resources folder first, then those of each bundle.</summary>
    public static List<T> LoadFromResourcesAndBundles<T>(string? resourcesDirectory, LiveOpsPayloadCollection? collection) where T : class
    {
        var assets = new List<T>();
        if (resourcesDirectory != null) assets.AddRange(World.Current.Resources.LoadAll<T>(resourcesDirectory));
        if (collection != null) assets.AddRange(collection.OrderedPayloads.SelectMany(payload => payload.MainBundle.LoadAll<T>()));
        return assets;
    }

    /// <summary>Sorts by descending priority, then by identifier.</summary>
    public static List<T> LoadFromResourcesAndBundlesPrioritized<T>(string? resourcesDirectory, LiveOpsPayloadCollection? collection)
        where T : class, IPrioritizedBundledData =>
        [.. LoadFromResourcesAndBundles<T>(resourcesDirectory, collection)
            .OrderByDescending(asset => asset.Priority).ThenBy(asset => asset.Identifier, StringComparer.Ordinal)];
}
