/*
 * Loads a galaxy with two zones from JSON in memory, and checks the zone lookup and the expiry on
 * both the galaxy and a WorldMapData that wraps it with a date.
 */
using Vell.Game.WorldMap;

namespace Vell.Tests.WorldMap;

public class WorldMapDataTests
{
    [Fact]
    public void Map_zones_are_found_by_their_ID_whatever_its_case()
    {
        using var test = new TestWorld();
        test.World.Resources = new(new TestContent(
            ("Galaxy.json", """{ "type": "WorldMapGalaxyScriptable", "zones": ["ZoneA", "ZoneB"] }"""),
            ("ZoneA.json", """{ "type": "WorldMapZoneScriptable" }"""),
            ("ZoneB.json", """{ "type": "WorldMapZoneScriptable" }""")));
        var galaxy = test.World.Resources.Load<WorldMapGalaxyScriptable>("Galaxy");
        var expiringMap = new WorldMapData(galaxy, new DateTime(2019, 3, 1));
        // The JSON of the zones contains no ID, so they are found by their file names. Both
        // lookups must return the galaxy's own zone object, not a copy.
        Assert.Same(galaxy.Zones[1], galaxy.GetZoneForId("zoneb"));
        Assert.Same(galaxy.Zones[1], expiringMap.GetZoneForId("ZONEB"));
        Assert.Null(expiringMap.GetZoneForId("ZoneC"));
        // The default for a galaxy without an ID.
        Assert.Equal("unidentified", expiringMap.GalaxyId);
        Assert.True(expiringMap.HasExpiryDate);
        Assert.False(galaxy.HasExpiryDate);
    }
}
