using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>A load over frames, to wait for in a routine or as a promise.</summary>
public sealed class AssetAsyncLoadRequest : IWait
{
    readonly ResourceRequest? request;
    readonly object? loadedAsset;
    readonly object[]? loadedAssets;
    Deferred<AssetAsyncLoadRequest>? deferred;

    public AssetAsyncLoadRequest(ResourceRequest request) => this.request = request;

    /// <summary>Nothing to wait for: the asset is here.</summary>
    public AssetAsyncLoadRequest(object? asset) => loadedAsset = asset;

    /// <inheritdoc cref="AssetAsyncLoadRequest(object)"/>
    public AssetAsyncLoadRequest(object[] assets) => loadedAssets = assets;

    public object? Asset => request != null ? request.Found : loadedAsset;
    public object[]? AllAssets => request != null ? [.. request.FoundObjects] : loadedAssets;
    public bool KeepWaiting => request is { IsDone: false };

    /// <summary>The same promise at every call.</summary>
    public IPromise<AssetAsyncLoadRequest> IsDone()
    {
        if (deferred != null) return deferred;
        deferred = new();
        if (KeepWaiting) request!.OnDone += Resolve;
        else deferred.Resolve(this);
        return deferred;
    }

    void Resolve()
    {
        request!.OnDone -= Resolve;
        deferred!.Resolve(this);
    }
}
