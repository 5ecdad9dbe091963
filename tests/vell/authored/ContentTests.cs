namespace Vell.Tests.Authored;

public class ContentTests
{
    [Fact]
    public void Every_content_file_loads_and_every_template_can_be_instantiated()
    {
        using var world = new World();
        var errors = new List<string>();
        Assert.NotEmpty(world.Resources.Paths);
        foreach (string path in world.Resources.Paths)
        {
            try
            {
                if (world.Resources.TryLoad<object>(path) is Template template) Copier.Copy(template.Root);
            }
            catch (Exception error)
            {
                errors.Add(error.Message);
            }
        }
        Assert.True(errors.Count == 0, string.Join('\n', errors.Distinct()));
    }

    [Fact]
    public void Every_folder_of_live_content_can_be_packed_into_a_bundle()
    {
        using var world = new World();
        var project = new ContentAssetBundleCollector(world.Resources).CollectAllAssetBundlesInProject();
        var manifest = new AssetBundlePacker(world.Resources).Pack(project.AssetBundles, Path.Combine(world.Device.DataFolder, "bundles"), "bundles");
        Assert.All(project.AssetBundles, bundle => Assert.True(manifest.GetSize(bundle.AssetBundleName) > 0));
    }
}
