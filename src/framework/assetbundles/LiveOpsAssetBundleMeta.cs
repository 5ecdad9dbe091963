using Vantrel.Online.Availability;

namespace Vell.Framework.AssetBundles;

/// <summary>The tags and availability of a bundle. A bundle without a config has no tags and is always available.</summary>
public sealed class LiveOpsAssetBundleMeta
{
    public LiveOpsAssetBundleMeta(IAssetBundleConfig? config)
    {
        Config = config;
        if (config is ICompositeAvailabilityScheduleRecipe { HasScheduleRecipes: true } recipe) Schedule = new(recipe.AllScheduleRecipes);
    }

    public IAssetBundleConfig? Config { get; }

    /// <summary>Null if the bundle is always available.</summary>
    public AvailabilitySchedule? Schedule { get; }
    public bool IsAlwaysAvailable => Schedule == null;
    public string[] BundleTags => Config?.BundleTags ?? [];

    public bool IsAvailableAtTime(DateTime timeUTC) => Schedule == null || Schedule.IsDayActive(timeUTC);

    /// <summary>Returns the start of the next day on which the bundle is unavailable. Null if it has no schedule.</summary>
    public DateTime? GetNextUnavailableTimeUTC(DateTime fromTimeUTC) => Schedule?.GetNextUnavailableDay(fromTimeUTC).ToUTCDateTime();

    public bool ContainsBundleTag(string tag) => BundleTags.Contains(tag, StringComparer.OrdinalIgnoreCase);
}
