namespace Vell.Game.Services;

/// <summary>
/// Collects requests to unload unused assets. Their textures leave the graphics card automatically; the rest of their memory is freed at
/// moments when the player has to wait anyway.
/// </summary>
public sealed class ResourcesService : VantrelInitializableBehaviour
{
    bool unloadUnusedAssets;

    public void RequestUnloadUnusedAsset() => unloadUnusedAssets = true;

    /// <summary>Frees memory if this was requested before, or if <paramref name="force"/> is set.</summary>
    public void TryUnloadingUnusedAssets(bool force)
    {
        if (!unloadUnusedAssets && !force) return;
        Snitch.Log("Unloading unused assets...");
        unloadUnusedAssets = false;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }
}
