namespace Vell.Framework.AssetBundles;

/// <summary>A loaded bundle of live content. Assets are found by their full path or file name, ignoring case.</summary>
public interface ILiveOpsAssetBundle
{
    string Name { get; }
    LiveOpsAssetBundleMeta Meta { get; }

    /// <summary>In the bundle's order.</summary>
    T[] LoadAll<T>() where T : class;
    T? Load<T>(string assetName) where T : class;
    AssetAsyncLoadRequest LoadAsync<T>(string assetName) where T : class;
    AssetAsyncLoadRequest LoadAllAsync<T>() where T : class;
    bool Contains(string assetName);

    /// <summary>Full paths in lower case.</summary>
    string[] GetAllAssetNames();
}

public sealed class LiveOpsAssetBundle(AssetBundle bundle) : ILiveOpsAssetBundle
{
    LiveOpsAssetBundleMeta? meta;

    public string Name => bundle.Name;
    public LiveOpsAssetBundleMeta Meta => meta ??= new(LoadAll<AssetBundleConfig>().FirstOrDefault());

    public T[] LoadAll<T>() where T : class => [.. bundle.LoadAll<T>()];
    public T? Load<T>(string assetName) where T : class => bundle.Load<T>(assetName);
    public AssetAsyncLoadRequest LoadAsync<T>(string assetName) where T : class => new(bundle.LoadAsync<T>(assetName));
    public AssetAsyncLoadRequest LoadAllAsync<T>() where T : class => new(bundle.LoadAllAsync<T>());
    public bool Contains(string assetName) => bundle.Contains(assetName);
    public string[] GetAllAssetNames() => [.. bundle.AssetNames];
}
