namespace Vell.Tests.Authored;

public class ContentTests
{
    [Fact]
    public void Every_authored_file_loads_and_every_template_is_built()
    {
        using var world = new World();
        var slips = new List<string>();
        Assert.NotEmpty(world.Resources.Paths);
        foreach (string path in world.Resources.Paths)
        {
            try
            {
                if (world.Resources.TryLoad<object>(path) is Template template) Copier.Copy(template.Root);
            }
            catch (Exception slip)
            {
                slips.Add(slip.Message);
            }
        }
        Assert.True(slips.Count == 0, string.Join('\n', slips.Distinct()));
    }

    [Fact]
    public void All_live_content_fits_into_bundles()
    {
        using var world = new World();
        var project = new ContentAssetBundleCollector(world.Resources).CollectAllAssetBundlesInProject();
        var manifest = new AssetBundlePacker(world.Resources).Pack(project.AssetBundles, Path.Combine(world.Device.DataFolder, "bundles"), "bundles");
        Assert.All(project.AssetBundles, bundle => Assert.True(manifest.GetSize(bundle.AssetBundleName) > 0));
    }
}
