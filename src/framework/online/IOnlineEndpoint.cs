using Vell.Framework.AssetBundles;

namespace Vell.Framework.Online;

public enum EndpointType
{
    Development,
    Live,
}

/// <summary>An environment that the game's servers run in, such as development or live.</summary>
public interface IOnlineEndpoint
{
    EndpointType Type { get; }

    /// <summary>Whether players use this environment. False for a staging environment, although its type is live.</summary>
    bool IsProduction { get; }
    string Abbreviation { get; }

    /// <summary>Whether the content host of this environment offers the bundle.</summary>
    bool IsAssetBundleIncludedInManifest(AssetBundleInfo info);

    /// <summary>Whether the content host stores the bundle, so that clients can load it by name even if it isn't listed.</summary>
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
