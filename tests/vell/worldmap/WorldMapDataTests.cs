using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public class WorldMapDataTests
{
    [Fact]
    public void Zones_are_found_whatever_the_case()
    {
        using var test = new TestWorld();
        test.World.Resources = new(new TestContent(
            ("Galaxy.json", """{ "type": "WorldMapGalaxyScriptable", "zones": ["ZoneA", "ZoneB"] }"""),
            ("ZoneA.json", """{ "type": "WorldMapZoneScriptable" }"""),
            ("ZoneB.json", """{ "type": "WorldMapZoneScriptable" }""")));
        var galaxy = test.World.Resources.Load<WorldMapGalaxyScriptable>("Galaxy");
        var expiring = new WorldMapData(galaxy, new DateTime(2019, 3, 1));
        Assert.Same(galaxy.Zones[1], galaxy.GetZoneForId("zoneb"));
        Assert.Same(galaxy.Zones[1], expiring.GetZoneForId("ZONEB"));
        Assert.Null(expiring.GetZoneForId("ZoneC"));
        Assert.Equal("unidentified", expiring.GalaxyId);
        Assert.True(expiring.HasExpiryDate);
        Assert.False(galaxy.HasExpiryDate);
    }
}
