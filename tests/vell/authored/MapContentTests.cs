using Vell.Game.WorldMap;

namespace Vell.Tests.Authored;

/// <summary>Galaxies, quick bouts and the circus.</summary>
public sealed class MapContentTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Nodes_are_named_once_and_have_somebody_to_fight()
    {
        foreach (var galaxy in world.Resources.LoadAll<WorldMapGalaxyScriptable>())
        {
            Assert.Distinct(galaxy.Zones.Select(zone => zone.Id));
            foreach (var zone in galaxy.Zones)
            {
                Assert.NotEmpty(zone.Nodes);
                Assert.Distinct(zone.Nodes.Select(node => node.Id));
                Assert.All(zone.Nodes.OfType<IWorldMapNodeEncounterData>(), node => Assert.NotEmpty(node.EnemyInstance.AlienLoadoutTemplates));
            }
        }
    }

    [Fact]
    public void What_opens_after_a_node_can_be_reached()
    {
        var galaxies = world.Resources.LoadAll<WorldMapGalaxyScriptable>();
        var quickPlay = world.Resources.Load<QuickPlaySettingsScriptable>("ScriptableObjects/PlayQuickPlay/QuickPlaySettings");
        var economy = world.Resources.Load<GameConstantsScriptable>("GameConstants").EconomyScriptable;
        Assert.All((WorldMapNodeUrl[])
        [
            economy.BattleToCompleteBeforeInterstitial, quickPlay.quickPlayUnlockedAfterUrl, .. quickPlay.encounterSlots.Select(slot => slot.unlockedAfter),
        ], url => Assert.Contains(galaxies.Single(galaxy => galaxy.GalaxyId == url.GalaxyId).GetZoneForId(url.ZoneId)!.Nodes, node => node.Id == url.NodeId));
    }

    [Fact]
    public void Every_quick_bout_has_opponents_places_and_rewards() =>
        Assert.All(world.Resources.LoadAll<QuickPlayEncounterScriptable>(), slot =>
        {
            Assert.NotEmpty(slot.characterPool!.characters);
            Assert.NotEmpty(slot.environmentPool!.environments);
            Assert.NotEmpty(slot.firstTimeRewards);
            Assert.NotEmpty(slot.continuousRewards);
        });

    [Fact]
    public void Every_tent_of_the_circus_has_all_its_villains()
    {
        var circus = world.Resources.Load<HeroModeWorldMapGalaxyScriptable>("ScriptableObjects/PlayWorldMap/MapHeroMode/MapHeroMode");
        Assert.All(circus.ZoneInfos.SelectMany(zone => zone.PossibleZoneThemes), theme =>
        {
            Assert.NotEmpty(theme.MinorEnemyPool);
            Assert.NotEmpty(theme.MajorEnemyPool);
            Assert.NotEmpty(theme.BossEnemyPool);
        });
    }
}
