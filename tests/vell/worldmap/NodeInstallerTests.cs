using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public class NodeInstallerTests
{
    [Fact]
    public void A_node_with_a_context_of_its_own_finds_its_planet_and_its_number()
    {
        using var test = new TestWorld();
        var planet = new WorldMapZoneData("A", "A", [], null!, null!, null!);
        var node = test.Scene.Container.CreateSubContainer(own => GRBWorldMapNodeInstaller.Install(own, planet, 7));
        Assert.Equal((planet, 7), (node.Resolve<IWorldMapZoneData>(), node.Resolve<int>()));
    }
}
