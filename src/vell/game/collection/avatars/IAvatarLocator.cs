using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;

namespace Vell.Game.Collection;

/// <summary>Locates a sprite, which is returned at once or as a request to wait for. If there is none, both are null, or the request ends without an asset.</summary>
public interface IAvatarLocator
{
    void LocateSprite(out Sprite? sprite, out AssetAsyncLoadRequest? request);
}

public sealed class SpriteAvatarLocator(Sprite? sprite) : IAvatarLocator
{
    public Sprite? Sprite => sprite;

    public void LocateSprite(out Sprite? sprite, out AssetAsyncLoadRequest? request) => (sprite, request) = (Sprite, null);
}

/// <summary>Locates a sprite in the game's own resources. Not used by the game.</summary>
public sealed class ResourceAvatarLocator(string path) : IAvatarLocator
{
    public string Path => path;

    public void LocateSprite(out Sprite? sprite, out AssetAsyncLoadRequest? request) =>
        (sprite, request) = (null, new(World.Current.Resources.LoadAsync<Sprite>(path)));
}

/// <summary>Locates a sprite that differs from language to language. Not used by the game.</summary>
public sealed class LocalizedResourceAvatarLocator(LocalizationService localizationService, string assetName) : IAvatarLocator
{
    public string AssetName => assetName;

    public void LocateSprite(out Sprite? sprite, out AssetAsyncLoadRequest? request) =>
        (sprite, request) = (localizationService.GetLocalizedResource(assetName, typeof(Sprite)) as Sprite, null);
}

/// <summary>Locates a sprite in a bundle of live content. Not used by the game.</summary>
public sealed class BundleAvatarLocator(ILiveOpsAssetBundle bundle, string assetName) : IAvatarLocator
{
    public ILiveOpsAssetBundle Bundle => bundle;
    public string AssetName => assetName;

    public void LocateSprite(out Sprite? sprite, out AssetAsyncLoadRequest? request) => (sprite, request) = (bundle.Load<Sprite>(assetName), null);
}

/// <summary>Locates a sprite by a weak reference, wherever it is stored.</summary>
public sealed class WeakAssetReferenceAvatarLocator(IWeakAssetReference weakAssetReference, IAssetRetrievalService assetRetrieval, bool async)
    : IAvatarLocator
{
    public IWeakAssetReference WeakAssetReference => weakAssetReference;

    public void LocateSprite(out Sprite? sprite, out AssetAsyncLoadRequest? request)
    {
        sprite = async ? null : assetRetrieval.LoadAssetFromWeakReference<Sprite>(weakAssetReference);
        request = async ? assetRetrieval.LoadAssetFromWeakReferenceAsync<Sprite>(weakAssetReference) : null;
    }
}

/// <summary>Locates an asset that is more than a sprite, such as a skeleton or an object.</summary>
public interface ILocator<T>
{
    IPromise<LocatorResult<T>> LocateAsset();
}

/// <param name="Result">Null if nothing was found.</param>
/// <param name="IsAsset">Whether the result is an asset that must be copied. Otherwise it is a live object that is used as it is.</param>
public readonly record struct LocatorResult<T>(T? Result, bool IsAsset);

/// <summary>Locates an asset by a weak reference, wherever it is stored.</summary>
public sealed class WeakAssetReferenceLocator<T>(IWeakAssetReference weakAssetReference, IAssetRetrievalService assetRetrieval, bool async)
    : ILocator<T> where T : class
{
    public IPromise<LocatorResult<T>> LocateAsset()
    {
        if (async && assetRetrieval.LoadAssetFromWeakReferenceAsync<T>(weakAssetReference) is { } request)
            return request.IsDone().ThenResolveWith(loaded => new LocatorResult<T>(loaded.Asset as T, IsAsset: true));
        var asset = async ? null : assetRetrieval.LoadAssetFromWeakReference<T>(weakAssetReference);
        return new Deferred<LocatorResult<T>>().Resolve(new LocatorResult<T>(asset, IsAsset: true));
    }
}
