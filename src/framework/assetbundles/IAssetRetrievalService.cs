namespace Vell.Framework.AssetBundles;

/// <summary>Loads referenced assets from the built-in resources or from a downloaded bundle. Failures are logged, and the result is null.</summary>
public interface IAssetRetrievalService
{
    T? LoadAssetFromWeakReference<T>(IWeakAssetReference assetRef) where T : class;
    AssetAsyncLoadRequest? LoadAssetFromWeakReferenceAsync<T>(IWeakAssetReference assetRef) where T : class;
}
