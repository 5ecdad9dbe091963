using Vell.Framework.AssetBundles;

namespace Vell.Framework.Online;

public enum EndpointType
{
    Development,
    Live,
}

/// <summary>One of the environments that the game's servers run in.</summary>
public interface IOnlineEndpoint
{
    EndpointType Type { get; }
    bool IsProduction { get; }
    string Abbreviation { get; }

    /// <summary>Whether the content host of this environment offers the bundle.</summary>
    bool IsAssetBundleIncludedInManifest(AssetBundleInfo info);

    /// <summary>Whether the bundle is stored there, so that it can be loaded by who knows its name.</summary>
    bool IsAssetBundlePayloadIncluded(AssetBundleInfo info);
}

public interface IOnlineEndpointCollection
{
    IEnumerable<IOnlineEndpoint> EndpointEnumerable { get; }
    int NumEndpoints { get; }

    /// <summary>Null when no environment has this abbreviation.</summary>
    IOnlineEndpoint? GetEndpointForAbbreviation(string abbreviation);
    IEnumerable<IOnlineEndpoint> GetEndpoints(EndpointType type);
    IOnlineEndpoint DefaultEndpoint { get; }
}
