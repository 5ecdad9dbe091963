using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.AssetBundles;

/// <summary>An asynchronous load. Coroutines can yield it, and <see cref="IsDone"/> returns a promise.</summary>
public sealed class AssetAsyncLoadRequest : IWait
{
    readonly ResourceRequest? request;
    readonly object? loadedAsset;
    readonly object[]? loadedAssets;
    Deferred<AssetAsyncLoadRequest>? deferred;

    public AssetAsyncLoadRequest(ResourceRequest request) => this.request = request;

    /// <summary>Creates a finished request for an asset that is already loaded.</summary>
    public AssetAsyncLoadRequest(object? asset) => loadedAsset = asset;

    /// <inheritdoc cref="AssetAsyncLoadRequest(object)"/>
    public AssetAsyncLoadRequest(object[] assets) => loadedAssets = assets;

    public object? Asset => request != null ? request.Found : loadedAsset;
    public object[]? AllAssets => request != null ? [.. request.FoundObjects] : loadedAssets;
    public bool KeepWaiting => request is { IsDone: false };

    /// <summary>Resolves once the load has finished. Every call returns the same promise.</summary>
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
