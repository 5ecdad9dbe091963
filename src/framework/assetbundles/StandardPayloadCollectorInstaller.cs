using Vell.Framework.Localization;

namespace Vell.Framework.AssetBundles;

public enum AssetBundleSource
{
    Local,
    Online,
}

/// <summary>Where the live content comes from. The two sources are informational: the installer binds the same services for each.</summary>
public sealed record StandardPayloadCollectorConfig(AssetBundleSource AssetBundlePayloadSource, AssetBundleSource AssetBundleManifestSource,
    string AssetBundlePayloadOnlineURL, IReadOnlyDictionary<string, string>? ExtraHeaders = null);

/// <summary>Binds the collector of live content and its dependencies, for the player's language.</summary>
public sealed class StandardPayloadCollectorInstaller(StandardPayloadCollectorConfig config, LocalizationLanguageProvider languageProvider) : Installer
{
    public static void Install(Container container, StandardPayloadCollectorConfig config) =>
        container.Install<StandardPayloadCollectorInstaller>(config);

    public override void InstallBindings()
    {
        Container.Bind<AppliedAssetBundleSources>().ToInstance(new()
        {
            AssetBundleDownloadURL = config.AssetBundlePayloadOnlineURL,
            ActiveVariants = [languageProvider.Language.ToLowerInvariant(), languageProvider.DefaultLanguage.ToLowerInvariant()],
            ExtraHeaders = new(config.ExtraHeaders ?? new Dictionary<string, string>()),
        });
        Container.BindFactory<BundleHelperDateTimeFactory>().To<LiveAssetBundleHelper>().ToNewComponentOnNewObject();
        Container.Bind<AssetBundlePayloadCollector>().ToNewComponentOnNewObject().Single();
    }
}
