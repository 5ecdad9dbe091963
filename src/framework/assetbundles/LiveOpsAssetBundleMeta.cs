using Vantrel.Online.Availability;

namespace Vell.Framework.AssetBundles;

/// <summary>When a bundle's content is available, and its tags. One without a config is always available and has none.</summary>
public sealed class LiveOpsAssetBundleMeta
{
    public LiveOpsAssetBundleMeta(IAssetBundleConfig? config)
    {
        Config = config;
        if (config is ICompositeAvailabilityScheduleRecipe { HasScheduleRecipes: true } recipe) Schedule = new(recipe.AllScheduleRecipes);
    }

    public IAssetBundleConfig? Config { get; }

    /// <summary>Null: always.</summary>
    public AvailabilitySchedule? Schedule { get; }
    public bool IsAlwaysAvailable => Schedule == null;
    public string[] BundleTags => Config?.BundleTags ?? [];

    public bool IsAvailableAtTime(DateTime timeUTC) => Schedule == null || Schedule.IsDayActive(timeUTC);

    /// <summary>The first moment of the next day without it; null: it never ends.</summary>
    public DateTime? GetNextUnavailableTimeUTC(DateTime fromTimeUTC) => Schedule?.GetNextUnavailableDay(fromTimeUTC).ToUTCDateTime();

    public bool ContainsBundleTag(string tag) => BundleTags.Contains(tag, StringComparer.OrdinalIgnoreCase);
}
