namespace Vell.Framework.AssetBundles;

/// <summary>Loads what a reference names, from the program's own resources or from a downloaded bundle. Failures are logged and answer null.</summary>
public interface IAssetRetrievalService
{
    T? LoadAssetFromWeakReference<T>(IWeakAssetReference assetRef) where T : class;
    AssetAsyncLoadRequest? LoadAssetFromWeakReferenceAsync<T>(IWeakAssetReference assetRef) where T : class;
}
