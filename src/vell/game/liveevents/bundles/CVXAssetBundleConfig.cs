namespace Vell.Game.LiveEvents;

/// <summary>The kinds of content that a bundle can hold. Only authoring tools show them.</summary>
public enum AssetBundleDescriptor
{
    store = 0,
    announcement = 1,
    content = 2,
    weekends = 4,
    gifts = 6,
    cycling = 7,
    oneoff = 8,
}

/// <summary>Tags that are sent to the client with a bundle.</summary>
public enum AssetBundleTag
{
    tutorial = 0,
}

/// <summary>The configuration of one of this game's asset bundles.</summary>
public sealed class CVXAssetBundleConfig : AssetBundleConfig
{
    [Authored] string _nameOverride = "";
    [Authored] AssetBundleDescriptor[] descriptors = [];
    [Authored] AssetBundleTag[] bundleTags = [];

    public override string VisualizedNameOverride => _nameOverride;
    public override int NumDescriptors => descriptors.Length;
    public override HashSet<string> BundleDescriptors => [.. descriptors.Select(descriptor => descriptor.ToString())];
    public override string[] BundleTags => [.. bundleTags.Select(tag => tag.ToString())];

    public override bool HasDescriptor(string descriptor) => Array.Exists(descriptors, each => each.ToString() == descriptor);
}
