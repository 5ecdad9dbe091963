using Vell.Engine;
using Vell.Framework.AssetBundles;
using Vell.Framework.Online;

namespace Vell.Server.Content;

/// <summary>The live content of one environment: packed for the content host when it is made, and listed for players by its schedules.</summary>
public sealed class LiveContent
{
    readonly ProjectAssetBundleCollection project;
    readonly AssetBundleBuildIncludes includes;
    readonly AssetBundleManifest packed;

    /// <param name="folder">Where the bundles go, for <see cref="ContentHost"/>.</param>
    public LiveContent(Resources resources, IOnlineEndpoint endpoint, string folder)
    {
        var collector = new ContentAssetBundleCollector(resources);
        project = collector.CollectAllAssetBundlesInProject();
        var chosen = new StandardAssetBundleBuildCollector(collector).Collect(endpoint);
        packed = new AssetBundlePacker(resources).Pack(chosen.AssetBundlePayloads, folder, LiveAssetBundleHelper.GetBundlesFolderName());
        includes = new(chosen.AssetBundlesInManifest.Where(HasAllThatItNeeds), chosen.AssetBundlePayloads);
    }

    /// <summary>The list of bundles that a client should have now.</summary>
    public string GetScheduleJson(DateTime now)
    {
        var manifest = new LocalAssetBundleManifestProvider(project, includes, new GivenTime(now)).RetrieveManifestLocally();
        // Nothing here knows where an address lies.
        manifest.CountryCode = "";
        foreach (var item in manifest.Payloads) item.ByteSize = SizeOf(item.Id);
        return manifest.ToJson();
    }

    /// <summary>A game that is told to load one without the others can't start.</summary>
    bool HasAllThatItNeeds(AssetBundleInfo bundle)
    {
        var needed = bundle.Variants.Select(static variant => variant.AssetBundleName).Prepend(bundle.AssetBundleName).SelectMany(packed.GetAllDependencies);
        if (needed.FirstOrDefault(name => !packed.GetAssetBundleHash(name).IsValid) is not { } missing) return true;
        Log.Current.Warning($"The bundle '{bundle.AssetBundleName}' is left out: it needs '{missing}', which players here don't get");
        return false;
    }

    /// <summary>With the largest of the languages, of which a client loads one.</summary>
    long SizeOf(string bundle) => packed.GetSize(bundle) + packed.AllAssetBundlesWithVariant
        .Where(name => name.StartsWith(bundle + "_localization.", StringComparison.Ordinal)).Select(packed.GetSize).DefaultIfEmpty().Max();

    sealed record GivenTime(DateTime? DateTimeUTCOverride) : ITimeOverride;
}
