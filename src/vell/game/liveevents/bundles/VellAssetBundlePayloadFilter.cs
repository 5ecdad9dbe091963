namespace Vell.Game.LiveEvents;

/// <summary>Lets every player load every bundle that the server lists.</summary>
public sealed class VellAssetBundlePayloadFilter : IAssetBundlePayloadFilter
{
    public bool ShouldLoadAssetBundle(LiveOpsManifestItem item) => true;
}
