/*
 * Checks that the map can be played from its first node to its last, and that quick bouts,
 * tournaments, battle rules and the circus have what they need. The tests load assets by type or
 * path and compare them with each other, without playing a bout. They rely on one another: the
 * lookup of nodes by URL needs the unique IDs, and the strength of a team can only be computed if
 * the team isn't empty, both of which the first test checks.
 */
using Vell.Framework.Presentation;
using Vell.Game.WorldMap;

namespace Vell.Tests.Authored;

/// <summary>Checks the content of galaxies, quick bouts and the circus.</summary>
public sealed class MapContentTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so no test sees a World that
    /// another has used.
    /// </summary>
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Galaxies_zones_and_nodes_have_unique_IDs_and_every_bout_has_an_opponent_team()
    {
        var galaxies = world.Resources.LoadAll<WorldMapGalaxyScriptable>();
        Assert.Distinct(galaxies.Select(galaxy => galaxy.GalaxyId));
        foreach (var galaxy in galaxies)
        {
            // IDs must be unique only within their parent: two zones may both have a node "1",
            // because a node is looked up by galaxy, zone and node together.
            Assert.Distinct(galaxy.Zones.Select(zone => zone.Id));
            foreach (var zone in galaxy.Zones)
            {
                Assert.NotEmpty(zone.Nodes);
                Assert.Distinct(zone.Nodes.Select(node => node.Id));
                // The pattern also fails if EnemyInstance is null, so a missing team and an empty
                // one give the same message.
                Assert.All(zone.Nodes.OfType<IWorldMapNodeEncounterData>(), node =>
                    Assert.True(node.EnemyInstance is { AlienLoadoutTemplates.Count: > 0 }, $"{node}: enemyInstance names no team"));
            }
        }
    }

    [Fact]
    public void Every_map_node_belongs_to_exactly_one_zone_and_has_an_environment_for_its_bout()
    {
        var galaxies = world.Resources.LoadAll<WorldMapGalaxyScriptable>();
        var zones = galaxies.SelectMany(static galaxy => galaxy.Zones).ToList();
        // Starts from the zone assets rather than from the galaxies, so a zone that no galaxy
        // names is found too. A zone listed twice in one galaxy counts once here, but breaks the
        // unique IDs of the first test.
        Assert.All(world.Resources.LoadAll<WorldMapZoneScriptable>(), zone =>
            AssertNamedOnce(galaxies.Where(galaxy => galaxy.Zones.Any(other => other == zone)), "the \"zones\" of exactly one galaxy"));
        Assert.All(world.Resources.LoadAll<WorldMapNodeEncounterScriptable>(), node =>
            AssertNamedOnce(zones.Where(zone => zone.Nodes.Any(other => other == node)), "the \"nodes\" of exactly one planet"));
        // The environment of the zone is enough for its nodes. Without it, each node needs its
        // own: two out of three would fail.
        Assert.All(zones, static zone => Assert.True(zone.ZoneEnvironment != null || zone.Nodes.Cast<IWorldMapNodeEncounterData>().All(static node => node.EncounterEnvironment != null),
            "zoneEnvironment is missing"));

        static void AssertNamedOnce(IEnumerable<object> owners, string place) =>
            Assert.True(owners.Count() == 1, $"must be in {place}, not in {(owners.Any() ? string.Join(" and ", owners) : "none")}");
    }

    /// <summary>A team is as strong as its strongest alien, for which each star counts as five levels.</summary>
    [Fact]
    public void Opponents_along_the_map_never_get_weaker_and_gain_at_most_eight_levels_at_once()
    {
        const int LevelsPerStar = 5, MaxStep = 8;
        foreach (var galaxy in world.Resources.LoadAll<WorldMapGalaxyScriptable>())
        {
            // Zero means that there is no previous opponent, so each galaxy may begin at any
            // strength. It isn't reset between zones, so the step from one zone to the next has
            // the same limit.
            int previousStrength = 0;
            foreach (var node in galaxy.Zones.SelectMany(static zone => zone.Nodes).Cast<IWorldMapNodeEncounterData>().Where(static node => node.EnemyInstance != null))
            {
                // The first star adds nothing: level 12 with star tier 3 gives 12 + 5 * 2 = 22, so
                // the next opponent must have 22 to 30.
                int strength = node.EnemyInstance.AlienLoadoutTemplates.Max(static alien => alien.Level + LevelsPerStar * (alien.StarTier - 1));
                Assert.True(previousStrength == 0 || strength >= previousStrength && strength - previousStrength <= MaxStep,
                    $"{node.Id}: the strongest alien has {strength} levels with its stars, but must have {previousStrength} to {previousStrength + MaxStep}");
                previousStrength = strength;
            }
        }
    }

    [Fact]
    public void A_tournament_starts_every_Friday_of_a_year_lasts_ten_days_and_is_announced_beforehand()
    {
        // Bundles are keyed by the last part of their folder, which must therefore be unique, or
        // ToDictionary throws.
        var bundles = new ContentAssetBundleCollector(world.Resources).GetAllAssetBundleLocations()
            .ToDictionary(static bundle => bundle.FolderPath.Split('/')[^1], bundle => new LiveOpsAssetBundleMeta(world.Resources.Load<AssetBundleConfig>(bundle.ConfigPath)));
        // The announcement of the tournament "BloomBall" is in the bundle "BloomBallSoon".
        string[] tournaments = [.. bundles.Keys.Where(name => bundles.ContainsKey(name + "Soon"))];
        for (var day = new DateTime(2028, 1, 1, 0, 0, 0, DateTimeKind.Utc); day.Year == 2028; day = day.AddDays(1))
        {
            // A tournament starts on a day if it is available at midnight UTC but wasn't one tick
            // before. One that opens at 9:00 is never counted: it is closed at that midnight and
            // already open before the next.
            string[] startingTournaments = [.. tournaments.Where(name => bundles[name].IsAvailableAtTime(day) && !bundles[name].IsAvailableAtTime(day.AddTicks(-1)))];
            // One tournament of exactly ten days is enough on a Friday; others of a different
            // length may start beside it. On other days this condition is always met.
            Assert.True(day.DayOfWeek != DayOfWeek.Friday || startingTournaments.Any(name => bundles[name].GetNextUnavailableTimeUTC(day) == day.AddDays(10)),
                $"LiveOps: no tournament of ten days begins on Friday, {day:d MMMM yyyy}. Check the Schedule.json of {string.Join(", ", tournaments)}");
            // Holds for starts on any weekday. The end is asked for from a day earlier, so that it
            // can fall on the start itself, leaving neither a gap nor an overlap.
            Assert.All(startingTournaments, name => Assert.True(bundles[name + "Soon"].GetNextUnavailableTimeUTC(day.AddDays(-1)) == day,
                $"LiveOps/{name}Soon/Schedule.json: must end when {name} begins, on {day:d MMMM yyyy}"));
        }
    }

    [Fact]
    public void Every_action_of_a_battle_rule_has_a_dispatcher_that_starts_it()
    {
        // Inactive objects are searched too. The dispatcher must be on the same object as the
        // action; one on a parent or child doesn't count.
        ReferenceTests.AssertNone(world.Resources.LoadAll<Template>("Templates/CombatLogic").SelectMany(rule =>
            rule.Root.GetAllInChildren<IActionResponder>(includeInactive: true).Cast<Component>().Where(static action => !action.Object.Components.Any(IsDispatcher))
                .Select(action => $"{rule.Path}.json: {action} is never carried out, because there is no dispatcher beside it")));

        // Dispatchers are recognized only by their class name, so renaming one to a name without
        // this word makes its actions appear as errors.
        static bool IsDispatcher(Component component) => component.GetType().Name.Contains("Dispatcher", StringComparison.Ordinal);
    }

    [Fact]
    public void Every_map_node_that_unlocks_quick_bouts_or_ads_exists()
    {
        var galaxies = world.Resources.LoadAll<WorldMapGalaxyScriptable>();
        var quickPlay = world.Resources.Load<QuickPlaySettingsScriptable>("ScriptableObjects/PlayQuickPlay/QuickPlaySettings");
        var economy = world.Resources.Load<GameConstantsScriptable>("GameConstants").EconomyScriptable;
        // An unknown galaxy or zone causes an exception rather than a failed Contains, but
        // Assert.All reports that as a failure of the URL as well. No URL is exempt, not even one
        // left unset.
        Assert.All((WorldMapNodeUrl[])
        [
            economy.BattleToCompleteBeforeInterstitial, quickPlay.quickPlayUnlockedAfterUrl, .. quickPlay.encounterSlots.Select(slot => slot.unlockedAfter),
        ], url => Assert.Contains(galaxies.Single(galaxy => galaxy.GalaxyId == url.GalaxyId).GetZoneForId(url.ZoneId)!.Nodes, node => node.Id == url.NodeId));
    }

    [Fact]
    public void Every_quick_bout_has_opponents_environments_and_rewards() =>
        Assert.All(world.Resources.LoadAll<QuickPlayEncounterScriptable>(), slot =>
        {
            // A missing pool fails like an empty one, because Assert.All also catches the
            // exception of the null access.
            Assert.NotEmpty(slot.characterPool!.characters);
            Assert.NotEmpty(slot.environmentPool!.environments);
            Assert.NotEmpty(slot.firstTimeRewards);
            Assert.NotEmpty(slot.continuousRewards);
        });

    [Fact]
    public void Every_zone_theme_of_the_circus_has_minor_major_and_boss_enemies()
    {
        var circus = world.Resources.Load<HeroModeWorldMapGalaxyScriptable>("ScriptableObjects/PlayWorldMap/MapHeroMode/MapHeroMode");
        // Themes that fail are reported together, but for each only its first empty pool, since a
        // failed assertion ends the check of that theme.
        Assert.All(circus.ZoneInfos.SelectMany(zone => zone.PossibleZoneThemes), theme =>
        {
            Assert.NotEmpty(theme.MinorEnemyPool);
            Assert.NotEmpty(theme.MajorEnemyPool);
            Assert.NotEmpty(theme.BossEnemyPool);
        });
    }
}
