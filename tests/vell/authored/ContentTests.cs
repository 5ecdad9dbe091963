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
}
