/*
 * Builds the live-ops manifest in memory from the authored bundles, without a request.
 * RetrieveManifest wraps the result of the synchronous RetrieveManifestLocally in a promise that
 * is resolved at once. One time value, overridden or current UTC, serves both as the manifest's
 * time and as the moment for which the schedules are checked.
 */
using Kestra.Vantrel.Util.Promise;
using Vantrel.Online.Availability;

namespace Vell.Framework.AssetBundles;

/// <summary>Creates the manifest from the authored bundles. Sizes are estimates.</summary>
public sealed class LocalAssetBundleManifestProvider(ProjectAssetBundleCollection _assetBundleCollection,
    AssetBundleBuildIncludes _assetBundleBuildIncludes, [InjectOptional] ITimeOverride? _timeOverride = null) : IAssetBundleManifestProvider
{
    const int EstimatedBytesPerAsset = 50;

    public IPromise<LiveOpsManifest> RetrieveManifest() => new Deferred<LiveOpsManifest>().Resolve(RetrieveManifestLocally());

    public LiveOpsManifest RetrieveManifestLocally()
    {
        var time = _timeOverride?.DateTimeUTCOverride ?? DateTime.UtcNow;
        return new()
        {
            CurrentTime = LiveAssetBundleHelper.FormatDateForServerTime(time),
            MinVersion = _assetBundleCollection.GlobalConfig.minVersion,
            Payloads = [.. _assetBundleBuildIncludes.AssetBundlesInManifest.Where(bundle => IsActive(bundle.Config, time)).Select(Describe)],
            // Any country will do: without a server, nothing detects the real one.
            CountryCode = "CA",
        };
    }

    /// <summary>
    /// A bundle without schedule recipes counts as active at any time.
    /// </summary>
    static bool IsActive(AssetBundleConfig config, DateTime time) =>
        !config.HasScheduleRecipes || new AvailabilitySchedule(config.AllScheduleRecipes).IsDayActive(time);

    /// <summary>
    /// The size depends only on the bundle's own asset count: 3 assets give 150 bytes. Assets of
    /// its variants aren't counted.
    /// </summary>
    static LiveOpsManifestItem Describe(AssetBundleInfo bundle) => new()
    {
        Id = bundle.AssetBundleName,
        MinVersion = bundle.Config.MinVersion,
        ByteSize = EstimatedBytesPerAsset * bundle.AssetNames.Count,
        BundleTags = bundle.Config.BundleTags,
    };
}
