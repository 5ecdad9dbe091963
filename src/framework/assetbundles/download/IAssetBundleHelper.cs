using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>Finds and loads bundles, built-in or from the content host. For a name without variant, uses the preferred variant.</summary>
public interface IAssetBundleHelper
{
    /// <summary>The number of bytes downloaded so far.</summary>
    ulong BytesAcquired { get; }
    IPromise<bool> IsBundleAvailable(string assetBundleName);

    /// <summary>Whether it can be loaded without a download.</summary>
    IPromise<bool> IsBundleCached(string assetBundleName);
    IPromise<ILiveOpsAssetBundle> LoadBundleAsync(string assetBundleName);
}

/// <summary>Creates a helper. The time doesn't select bundles: it only keeps HTTP caches from returning an old manifest.</summary>
public sealed class BundleHelperDateTimeFactory : Factory<DateTime, IAssetBundleHelper>;
