using Vell.Engine;
using Vell.Framework.AssetBundles;
using Vell.Framework.Online;

namespace Vell.Server.Content;

/// <summary>
/// The live content of one environment. The constructor packs it for the content host, and players get a list of what is currently scheduled.
/// </summary>
public sealed class LiveContent
{
    readonly ProjectAssetBundleCollection project;
    readonly AssetBundleBuildIncludes bundles;
    readonly AssetBundleManifest packed;

    /// <param name="folder">The folder for the packed bundles, from which <see cref="ContentHost"/> serves them.</param>
    public LiveContent(Resources resources, IOnlineEndpoint endpoint, string folder)
    {
        var collector = new ContentAssetBundleCollector(resources);
        project = collector.CollectAllAssetBundlesInProject();
        var buildIncludes = new StandardAssetBundleBuildCollector(collector).Collect(endpoint);
        packed = new AssetBundlePacker(resources).Pack(buildIncludes.AssetBundlePayloads, folder, LiveAssetBundleHelper.GetBundlesFolderName());
        bundles = new(buildIncludes.AssetBundlesInManifest.Where(HasAllDependencies), buildIncludes.AssetBundlePayloads);
    }

    /// <summary>Returns the list of bundles that a client should have at the given time, as JSON.</summary>
    public string GetManifestJson(DateTime now)
    {
        var manifest = new LocalAssetBundleManifestProvider(project, bundles, new GivenTime(now)).RetrieveManifestLocally();
        // The server can't determine a client's country from its address.
        manifest.CountryCode = "";
        foreach (var item in manifest.Payloads) item.ByteSize = GetDownloadSize(item.Id);
        return manifest.ToJson();
    }

    /// <summary>Whether all dependencies of the bundle are packed. A game that had to load it without them couldn't start.</summary>
    bool HasAllDependencies(AssetBundleInfo bundle)
    {
        var dependencies = bundle.Variants.Select(static variant => variant.AssetBundleName).Prepend(bundle.AssetBundleName).SelectMany(packed.GetAllDependencies);
        if (dependencies.FirstOrDefault(name => !packed.GetAssetBundleHash(name).IsValid) is not { } missingBundle) return true;
        Log.Current.Warning($"The bundle '{bundle.AssetBundleName}' isn't offered to players, because it needs '{missingBundle}', which isn't offered either");
        return false;
    }

    /// <summary>Returns the download size with the largest language variant, because a client loads only one of them.</summary>
    long GetDownloadSize(string bundle) => packed.GetSize(bundle) + packed.AllAssetBundlesWithVariant
        .Where(name => name.StartsWith(bundle + "_localization.", StringComparison.Ordinal)).Select(packed.GetSize).DefaultIfEmpty().Max();

    sealed record GivenTime(DateTime? DateTimeUTCOverride) : ITimeOverride;
}
