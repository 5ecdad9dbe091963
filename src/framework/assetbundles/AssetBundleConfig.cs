using Vantrel.Online.Availability;

namespace Vell.Framework.AssetBundles;

/// <summary>
/// The asset in each bundle that says in which environments, when and from which game version on the bundle is available. Each game derives its
/// own type, which adds tags, by which clients can choose bundles, and descriptors, which name the kinds of content for authoring tools.
/// </summary>
[LiveContent]
public abstract class AssetBundleConfig : Asset, IAssetBundleConfig, ICompositeAvailabilityScheduleRecipe
{
    [Authored] AssetBundleIncludeState includeState;
    [Authored] string minVersion = "";
    [Authored] CompositeScheduleRecipeScriptable? scheduleRecipe;
    [Authored] bool cacheToBuiltInContent;

    public AssetBundleIncludeState IncludeState => includeState;
    public string MinVersion => minVersion;
    public abstract string[] BundleTags { get; }
    public abstract HashSet<string> BundleDescriptors { get; }
    public abstract int NumDescriptors { get; }
    public abstract bool HasDescriptor(string descriptor);
    public abstract string VisualizedNameOverride { get; }
    public Color VisualizedBackgroundColor => new(.5f, .5f, .5f);
    public bool CacheToBuiltInContent => cacheToBuiltInContent;
    public Asset AssetObject => this;

    public bool HasScheduleRecipes => scheduleRecipe is { HasScheduleRecipes: true };
    public IReadOnlyList<IAvailabilityScheduleRecipe> AllScheduleRecipes => scheduleRecipe?.AllScheduleRecipes ?? [];
}
