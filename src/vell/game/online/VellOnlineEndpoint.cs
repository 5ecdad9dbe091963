using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>One environment of the game's servers, with its URLs.</summary>
public sealed class VellOnlineEndpoint(
    EndpointType type, bool isProduction, string abbreviation, string endpointRootURL, string apiVersion, string assetBundleDownloadURLBase) : IOnlineEndpoint
{
    public EndpointType Type { get; } = type;
    public bool IsProduction { get; } = isProduction;
    public string Abbreviation { get; } = abbreviation;

    /// <summary>Without a trailing slash.</summary>
    public string EndpointRootURL { get; } = endpointRootURL;
    public string APIVersion { get; } = apiVersion;
    public string AssetBundleDownloadURLBase { get; } = assetBundleDownloadURLBase;
    public APIGatewayResources APIGatewayResources { get; } = new(endpointRootURL, apiVersion);
    public LambdaResources LambdaResources { get; } = new(endpointRootURL, apiVersion);

    /// <summary>Whether the server lists the bundle, so that clients download it.</summary>
    public bool IsAssetBundleIncludedInManifest(AssetBundleInfo info) => info.Config.IncludeState switch
    {
        AssetBundleIncludeState.Live => true,
        AssetBundleIncludeState.Development => Type == EndpointType.Development,
        _ => false,
    };

    /// <summary>
    /// Whether the server stores the bundle. Development servers also store test bundles, which the manifest doesn't list: they can only be loaded by name.
    /// </summary>
    public bool IsAssetBundlePayloadIncluded(AssetBundleInfo info) =>
        info.Config.IncludeState == AssetBundleIncludeState.Test ? Type == EndpointType.Development : IsAssetBundleIncludedInManifest(info);
}
