using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>A bout of the star map that can be fought without having reached it.</summary>
public sealed record TrialBout(string Name, IWorldMapZoneData Zone, IWorldMapNodeEncounterData Node)
{
    const int TeamSize = 3, CircusLevel = 29, CircusStars = 4;

    static readonly string[] story = ["ScriptableObjects/PlayWorldMap/MapTrainingMode/MapTrainingMode", "ScriptableObjects/PlayWorldMap/MapBattleMode/MapEventMode"];
    static readonly string[] tournaments = ["LiveOps/BloomBall/BloomBall", "LiveOps/EmberRun/EmberRun", "LiveOps/FrostCrown/FrostCrown"];

    /// <summary>The last bout of each planet, followed by the final bouts of the circus tents.</summary>
    public static IEnumerable<TrialBout> GetFinalBouts(Resources resources) =>
        Of(resources, story).Where(static bout => bout.Zone.Nodes[^1] == bout.Node).Concat(Circus(resources));

    /// <summary>All other bouts that have a rule of their own, including those for testers.</summary>
    public static IEnumerable<TrialBout> Others(Resources resources) =>
        Of(resources, [.. story, .. tournaments, "ScriptableObjects/PlayWorldMap/MapDebug/MapDebug"]).Where(static bout => bout.Node.EncounterScriptingScriptable != null).Except(GetFinalBouts(resources));

    /// <param name="name">The bout's name as the list shows it, or the name of any node of the story.</param>
    public static TrialBout Find(Resources resources, string name) =>
        GetFinalBouts(resources).Concat(Others(resources)).Concat(Of(resources, story)).First(bout => bout.Name == name);

    /// <summary>
    /// Makes this bout the next battle of a running game. The player gets three random aliens that are as strong as the opponent's.
    /// </summary>
    public MutableEncounterInstance MakeNextBattle(Container services)
    {
        var bout = (MutableEncounterInstance)services.Resolve<EncounterFactoryWorldMap>().Create(Zone, Node, "", GameMode.AdHoc, nodeSave: null);
        var (random, recipes) = (World.Current.Random, services.Resolve<AlienInstanceRecipe.FactoryFromBase>());
        var strength = bout.RightTeam.Aliens[0].Progress;
        var aliens = services.Resolve<VellScriptableDatabase>().AllAlienBaseList.Values.ToList();
        bout.LeftTeam.Aliens.Clear();
        while (bout.LeftTeam.Aliens.Count < TeamSize)
        {
            var alien = aliens[random.Range(0, aliens.Count)];
            aliens.Remove(alien);
            bout.LeftTeam.Aliens.Add(recipes.Create(alien, random.Range(0, 2) == 0 ? "0" : "1", strength.StarTier.Current, strength.Level.Current));
        }
        services.Resolve<PendingEncounterManager>().SetPendingEncounter(bout);
        return bout;
    }

    static IEnumerable<TrialBout> Of(Resources resources, string[] galaxies) =>
        from galaxy in galaxies
        from zone in resources.Load<WorldMapGalaxyScriptable>(galaxy).Zones
        from node in zone.Nodes.OfType<WorldMapNodeEncounterScriptable>()
        select new TrialBout(node.EncounterScriptingScriptable?.AssetName ?? node.AssetName, zone, node);

    static IEnumerable<TrialBout> Circus(Resources resources) =>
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
        select new TrialBout(team.AssetName, new WorldMapZoneData(theme.AssetName, theme.AssetName, [node], lotteryReward: null, theme.ZoneEnvironment, theme.ZoneBackground), node);
}
