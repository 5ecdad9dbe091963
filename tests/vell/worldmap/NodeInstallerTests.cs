/*
 * Installs a node's bindings in a sub-container of a scene, then resolves both in one comparison:
 * the zone by its interface and the node's index as a plain int.
 */
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public class NodeInstallerTests
{
    [Fact]
    public void The_node_installer_provides_the_zone_and_the_number_of_a_map_node()
    {
        using var test = new TestWorld();
        var planet = new WorldMapZoneData("A", "A", nodes: [], lotteryReward: null, environment: null, new());
        var node = test.Scene.Container.CreateSubContainer(container => GRBWorldMapNodeInstaller.Install(container, planet, nodeIndex: 7));
        Assert.Equal((planet, 7), (node.Resolve<IWorldMapZoneData>(), node.Resolve<int>()));
    }
}
