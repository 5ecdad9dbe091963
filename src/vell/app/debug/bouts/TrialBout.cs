using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>A bout of the star map that can be fought without having reached it.</summary>
public sealed record TrialBout(string Name, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node)
{
    const int TeamSize = 3, CircusLevel = 29, CircusStars = 4;

    static readonly string[] storyGalaxies = ["ScriptableObjects/PlayWorldMap/MapTrainingMode/MapTrainingMode", "ScriptableObjects/PlayWorldMap/MapBattleMode/MapEventMode"];

    /// <summary>The last bout of each planet, followed by the final bouts of the circus tents.</summary>
    public static IEnumerable<TrialBout> GetLastBoutsOfPlanets(Resources resources) =>
        LoadBouts(resources, storyGalaxies).Where(static bout => bout.Zone.Nodes[^1] == bout.Node).Concat(CreateCircusBouts(resources));

    /// <summary>All other bouts that have a rule of their own, including those for testers.</summary>
    public static IEnumerable<TrialBout> GetOtherBoutsWithRules(Resources resources)
    {
        var tournaments = resources.LoadAll<WorldMapGalaxyScriptable>(LiveBundleUtility.ContentRoot).Select(static galaxy => galaxy.AssetPath);
        return LoadBouts(resources, [.. storyGalaxies, .. tournaments, "ScriptableObjects/PlayWorldMap/MapDebug/MapDebug"])
            .Where(static bout => bout.Node.EncounterScriptingScriptable != null).Except(GetLastBoutsOfPlanets(resources));
    }

    /// <param name="name">The bout's name as the list shows it, or the asset name of a story node that isn't in the list.</param>
    public static TrialBout Find(Resources resources, string name) =>
        GetLastBoutsOfPlanets(resources).Concat(GetOtherBoutsWithRules(resources)).Concat(LoadBouts(resources, storyGalaxies)).First(bout => bout.Name == name);

    /// <summary>
    /// Makes this bout the next battle of a running game. The player gets three random aliens that are as strong as the opponent's.
    /// </summary>
    public MutableEncounterInstance MakeNextBattle(Container services)
    {
        var bout = (MutableEncounterInstance)services.Resolve<EncounterFactoryWorldMap>().Create(Zone, Node, galaxyId: "", GameMode.AdHoc, nodeSave: null);
        var (random, recipes) = (World.Current.Random, services.Resolve<AlienInstanceRecipe.FactoryFromBase>());
        var opponentProgress = bout.RightTeam.Aliens[0].Progress;
        var availableAliens = services.Resolve<VellScriptableDatabase>().AllAlienBaseList.Values.ToList();
        bout.LeftTeam.Aliens.Clear();
        while (bout.LeftTeam.Aliens.Count < TeamSize)
        {
            var alien = availableAliens[random.Range(0, availableAliens.Count)];
            availableAliens.Remove(alien);
            // Each alien has two forms.
            bout.LeftTeam.Aliens.Add(recipes.Create(alien, archetypeId: random.Range(0, 2) == 0 ? "0" : "1", opponentProgress.StarTier.Current, opponentProgress.Level.Current));
        }
        services.Resolve<PendingEncounterManager>().SetPendingEncounter(bout);
        return bout;
    }

    /// <summary>Returns all bouts of some galaxies. A bout with a rule of its own has the rule's name.</summary>
    static IEnumerable<TrialBout> LoadBouts(Resources resources, string[] galaxies) =>
        from galaxy in galaxies
        from zone in resources.Load<WorldMapGalaxyScriptable>(galaxy).Zones
        from node in zone.Nodes.OfType<WorldMapNodeEncounterScriptable>()
        select new TrialBout(node.EncounterScriptingScriptable?.AssetName ?? node.AssetName, zone, node);

    static IEnumerable<TrialBout> CreateCircusBouts(Resources resources) =>
        from theme in resources.LoadAll<HeroModeZoneThemeScriptable>("ScriptableObjects/PlayWorldMap/MapHeroMode")
        from team in theme.BossEnemyPool
        let node = new WorldMapNodeEncounterData(new WorldMapNodeEncounterDataConfig
        {
            Id = team.AssetName,
            DifficultyLevel = CircusLevel,
            EnemyInstance = new CombatCharacterInstanceTemplate(team)
            {
                AlienLoadoutTemplates = team.AlienLoadoutTemplates
                    .ConvertAll<IAlienTemplate>(static alien => new AlienTemplate(alien.AlienBase, CircusStars, CircusLevel, alien.ArchetypeId)),
            },
            FirstTimeUserTagRewards = [],
            XpMultiplier = 1,
            PremiumCurrencyMultiplier = 1,
            BasicCurrencyMultiplier = 1,
            StartCombatDialogId = "",
            WinCombatDialogId = "",
            NodeUnlockedDialogId = "",
        })
        select new TrialBout(team.AssetName, new WorldMapZoneData(fileId: theme.AssetName, id: theme.AssetName, [node], lotteryReward: null, theme.ZoneEnvironment, theme.ZoneBackground), node);
}
