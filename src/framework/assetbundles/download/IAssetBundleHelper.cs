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

/// <summary>Creates a helper for the live content of a given time.</summary>
public sealed class BundleHelperDateTimeFactory : Factory<DateTime, IAssetBundleHelper>;
