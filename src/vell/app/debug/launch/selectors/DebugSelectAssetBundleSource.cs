namespace Vell.App.Debug;

/// <summary>In the authoring tool: whether live content comes from there or from the server.</summary>
public sealed class DebugSelectAssetBundleSource : DebugSelector<VellAssetBundleSource>
{
    /// <summary>The choice of a version, which only the server has.</summary>
    [Authored] public SceneObject bundleVersion = null!;

    public VellAssetBundleSource BundleMode => Value;

    protected override string Key => "debug_bundle_source";

    protected override void Start() => Apply(Value);
    protected override void Apply(VellAssetBundleSource value) => bundleVersion.SetActive(value == VellAssetBundleSource.OnlineEndpoint);
}
