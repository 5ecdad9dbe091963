using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>Brings bundles, wherever they are, and knows which there are. A name without variant means the best one of its variants.</summary>
public interface IAssetBundleHelper
{
    /// <summary>Received from the web so far.</summary>
    ulong BytesAcquired { get; }
    IPromise<bool> IsBundleAvailable(string assetBundleName);

    /// <summary>Whether it can be loaded without a download.</summary>
    IPromise<bool> IsBundleCached(string assetBundleName);
    IPromise<ILiveOpsAssetBundle> LoadBundleAsync(string assetBundleName);
}

/// <summary>Makes a helper that sees the content of a given time.</summary>
public sealed class BundleHelperDateTimeFactory : Factory<DateTime, IAssetBundleHelper>;
