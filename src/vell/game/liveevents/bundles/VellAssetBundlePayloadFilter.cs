namespace Vell.Game.LiveEvents;

/// <summary>Every player gets everything that the server lists.</summary>
public sealed class VellAssetBundlePayloadFilter : IAssetBundlePayloadFilter
{
    public bool ShouldLoadAssetBundle(LiveOpsManifestItem item) => true;
}
