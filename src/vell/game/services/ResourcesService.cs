namespace Vell.Game.Services;

/// <summary>
/// Collects the requests to let go of art that nothing shows any more. Its textures leave the graphics card by themselves; what is left of it
/// in memory goes at moments when the player waits anyway.
/// </summary>
public sealed class ResourcesService : VantrelInitializableBehaviour
{
    bool unloadUnusedAssets;

    public void RequestUnloadUnusedAsset() => unloadUnusedAssets = true;

    /// <summary>Acts when somebody asked for it before, or on <paramref name="force"/>.</summary>
    public void TryUnloadingUnusedAssets(bool force)
    {
        if (!unloadUnusedAssets && !force) return;
        Snitch.Log("Unloading unused assets...");
        unloadUnusedAssets = false;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }
}
