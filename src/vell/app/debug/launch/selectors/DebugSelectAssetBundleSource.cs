namespace Vell.App.Debug;

/// <summary>Chooses whether live content is read locally or comes from the server, if the game was started from an authoring tool.</summary>
public sealed class DebugSelectAssetBundleSource : DebugSelector<VellAssetBundleSource>
{
    /// <summary>The row for choosing a version. Shown only for the server's content, as local content has no versions.</summary>
    [Authored] public SceneObject bundleVersion = null!;

    public VellAssetBundleSource BundleMode => Value;

    protected override string Key => "debug_bundle_source";

    protected override void Start() => Apply(Value);
    protected override void Apply(VellAssetBundleSource value) => bundleVersion.SetActive(value == VellAssetBundleSource.OnlineEndpoint);
}
