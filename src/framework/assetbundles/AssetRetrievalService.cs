/*
 * Resolves a weak asset reference to a loaded asset, either at once or through an asynchronous
 * request. Both load methods take the same path: reject an unusable reference, try the built-in
 * resources, then ask the payload collection for a bundle. The first location that matches
 * decides, so a built-in load that fails is not retried in a bundle. Without a collection, a path
 * outside the resources folder ends as unrecognized.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vell.Framework.AssetBundles;

/// <summary>Loads assets in a "Resources" folder from the built-in content, and all others from live content.</summary>
public sealed class AssetRetrievalService([InjectOptional] LiveOpsPayloadCollection? liveOpsPayloadCollection = null) : IAssetRetrievalService
{
    const string kResourcesFolderName = "Resources";
    const string kDirSeparatorChar = "/";

    public T? LoadAssetFromWeakReference<T>(IWeakAssetReference assetRef) where T : class
    {
        if (!IsUsable<T>(assetRef, "LoadAssetFromReference")) return null;
        if (TryGetResourcesFriendlyPath(assetRef, out string? path)) return LoadBuiltIn<T>(path);
        if (TryGetAssetBundleForAssetReference(assetRef, out var bundle, out path)) return bundle.Load<T>(path);
        LogUnrecognized(assetRef);
        return null;
    }

    public AssetAsyncLoadRequest? LoadAssetFromWeakReferenceAsync<T>(IWeakAssetReference assetRef) where T : class
    {
        if (!IsUsable<T>(assetRef, "LoadAssetFromReferenceAsync")) return null;
        if (TryGetResourcesFriendlyPath(assetRef, out string? path)) return new(LoadBuiltInAsync<T>(path));
        if (TryGetAssetBundleForAssetReference(assetRef, out var bundle, out path)) return bundle.LoadAsync<T>(path);
        LogUnrecognized(assetRef);
        return null;
    }

    /// <summary>Returns the path within the built-in resources, without extension. False if the asset lies elsewhere.</summary>
    public static bool TryGetResourcesFriendlyPath(IWeakAssetReference assetRef, [NotNullWhen(true)] out string? path)
    {
        const string Folder = kResourcesFolderName + kDirSeparatorChar;
        string fullPath = assetRef.AbsoluteAssetPath;
        int start = fullPath.IndexOf(Folder, StringComparison.Ordinal);
        // The folder name must start the path or follow a slash, so "MyResources/a.png" is not
        // inside. For "Assets/Resources/audio/loop.ogg", start is 7 and the folder text has 10
        // characters, so the slice from 17 gives "audio/loop" once the extension is gone.
        bool isInside = start == 0 || start > 0 && fullPath[start - 1] == kDirSeparatorChar[0];
        path = isInside ? StripTrailingFileExtension(fullPath[(start + Folder.Length)..]) : null;
        return isInside;
    }

    public bool TryGetAssetBundleForAssetReference(
        IWeakAssetReference assetRef, [NotNullWhen(true)] out ILiveOpsAssetBundle? bundle, [NotNullWhen(true)] out string? friendlyPath)
    {
        // Needed because the null-conditional call below is skipped, along with its out argument,
        // when there is no collection.
        friendlyPath = null;
        bundle = liveOpsPayloadCollection?.FindContainingBundleForAsset(assetRef.AbsoluteAssetPath, out friendlyPath);
        return bundle != null && friendlyPath != null;
    }

    /// <summary>
    /// HasExtension looks only at the last path segment, so "v1.2/cell" stays whole while
    /// "tiles/cell.png" becomes "tiles/cell".
    /// </summary>
    public static string StripTrailingFileExtension(string path) =>
        Path.HasExtension(path) && path.LastIndexOf('.') is > 0 and var dot ? path[..dot] : path;

    static T? LoadBuiltIn<T>(string path) where T : class
    {
        try
        {
            // Only the two exception types caught below become a logged null; others reach the
            // caller.
            return World.Current.Resources.TryLoad<T>(path);
        }
        catch (Exception error) when (error is AuthoringException or InvalidDataException)
        {
            LogLoadError(path, error);
            return null;
        }
    }

    static ResourceRequest<T> LoadBuiltInAsync<T>(string path) where T : class
    {
        var request = World.Current.Resources.LoadAsync<T>(path);
        // The caller already holds the request when loading fails, so the error is logged on
        // completion and also stays readable on the request.
        request.OnDone += () =>
        {
            if (request.Error != null) LogLoadError(path, request.Error);
        };
        return request;
    }

    static void LogLoadError(string path, Exception error) => Log.Current.Error($"Cannot load '{path}': {error.Message}");

    static bool IsUsable<T>(IWeakAssetReference assetRef, string operation)
    {
        if (!assetRef.HasAssetPath)
        {
            Log.Current.Error($"Empty asset reference path supplied to {operation}!");
            return false;
        }
        // Compares the exact type, so types derived from Component pass.
        if (typeof(T) != typeof(Component)) return true;
        Log.Current.Error($"Loading through the type Component is no longer supported: load '{assetRef.AbsoluteAssetPath}' as a Template instead");
        return false;
    }

    static void LogUnrecognized(IWeakAssetReference assetRef) =>
        Log.Current.Error($"Unrecognized asset reference location. Could not load asset for path: {assetRef.AbsoluteAssetPath}");
}
