/*
 * Connects the download of asset bundles to the endpoint that the game uses. The manifest's
 * address and the base address for bundles both come from that endpoint, and the version container
 * from the debug launch or the regular provider. Besides binding, the installer publishes the
 * download's progress and passes on the country that the download's result reports.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Analytics;
using Vell.Game.LiveEvents;
using Vell.Game.Online;

namespace Vell.App;

/// <summary>Binds the download of live content from the server that the game is connected to.</summary>
public sealed class GRBLiveOpsInstaller : InstallerComponent
{
    [Inject] readonly LiveOpsInfo liveOpsInformation = null!;
    [Inject] readonly Deferred<LiveOpsDownloadResult> payloadDeferred = null!;
    [Inject] readonly VellOnlineEndpoint onlineEndpoint = null!;
    [Inject] readonly GeoLocationService _geolocationService = null!;

    [InjectOptional] readonly DebugLaunchConfig? debugLaunchConfig;

    public override void InstallBindings()
    {
        // The condition limits this remote method to the manifest provider. Other classes that ask
        // for an IRemoteMethod don't get this one.
        Container.Bind<IRemoteMethod>()
            .ToGetter<APIGatewayRemoteMethodFactory>(methods => methods.Create(onlineEndpoint.APIGatewayResources.AssetBundleManifestURL))
            .Single().WhenInjectedInto<RemoteMethodAssetBundleManifestProvider>();
        // A missing configuration, a null override and an empty one all fail the pattern and lead
        // to the regular provider.
        if (debugLaunchConfig?.AssetBundleVersionContainerOverride is { Length: > 0 } version)
            Container.Bind<IAssetBundleVersionContainerProvider>().ToInstance(new AssetBundleVersionContainerOverrideProvider { AssetBundleVersionContainer = version });
        else Container.Bind<IAssetBundleVersionContainerProvider>().To<CVXAssetBundleVersionContainerProvider>().Single();
        Container.Bind<IAssetBundleManifestProvider>().To<RemoteMethodAssetBundleManifestProvider>().ToNewComponentOnNewObject().Single();
        Container.Bind<BuiltInContentSubfolder>().ToInstance(new(VellProjectAssetBundleCollectionInstaller.StreamingAssetBundlesDirectory));
        // The payload and the manifest are both taken from online, and the extra header goes along
        // as part of the options.
        StandardPayloadCollectorInstaller.Install(Container, new(
            AssetBundlePayloadSource: AssetBundleSource.Online, AssetBundleManifestSource: AssetBundleSource.Online, onlineEndpoint.AssetBundleDownloadURLBase,
            ExtraHeaders: new Dictionary<string, string> { [ContentHostMarker.HeaderName] = ContentHostMarker.HeaderValue }));
        Container.Bind<IAssetBundlePayloadFilter>().To<VellAssetBundlePayloadFilter>().Single();

        // Resolves the collector during installation, so its binding must already exist here.
        // Moving this line above the collector's installer would break that order.
        liveOpsInformation.liveOpsStartUpInfo = new(Container.Resolve<AssetBundlePayloadCollector>().PayloadProgress);
        payloadDeferred.Done(result =>
        {
            // Runs when the download's result arrives. A missing or blank country, such as two
            // spaces, leaves the current country code as it is.
            if (result.GeographicLocation is { CountryCode: { } country } && !string.IsNullOrWhiteSpace(country)) _geolocationService.CountryCode = country;
        });
        // Nothing here asks for this object or the resolver below, so Eager creates them.
        Container.Bind<DownloadDiagnosticAnalytics>().Single().Eager();
        Container.Bind<LiveOpsResolver>().Single().Eager();
    }
}
