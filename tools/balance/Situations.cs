using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>A kind of battle, with targets for how often players should win and how long it should take.</summary>
/// <param name="Make">Creates the battle with the given number.</param>
/// <param name="WinRate">The share of battles that players should win.</param>
/// <param name="Seconds">The average duration. Null if there is no target for it.</param>
public sealed record Situation(string Name, Func<int, BattleSetup> Make, TargetRange WinRate, TargetRange? Seconds = null);

/// <summary>An advantage, with battles in which the player has it and battles in which the opponent has it.</summary>
public sealed record Advantage(string Name, Func<int, BattleSetup> With, Func<int, BattleSetup> Against);

/// <summary>The kinds of battles that players meet in the game, with random teams.</summary>
public sealed class Situations(Teams teams)
{
    /// <summary>The level at which advantages are measured, near the middle of the game.</summary>
    const int AdvantageLevel = 16;

    static readonly TargetRange nearlyAll = new(.95f, 1), atLeastHalf = new(.5f, 1);

    public IEnumerable<Situation> All =>
    [
        new("first bout", CreateFirstBattle, nearlyAll, Seconds: new(45, 75)),
        new("first bout, newcomer", seed => CreateFirstBattle(seed) with { Habits = Habits.Newcomer }, nearlyAll),
        .. AllEven,
        .. Planets,
    ];

    /// <summary>Battles between two teams of the same strength, at levels with every number of stars.</summary>
    public IEnumerable<Situation> AllEven => new[] { 1, 8, 12, AdvantageLevel, 20, 25, 30, 38 }.Select(Even);

    /// <summary>The authored opponents of each planet of the main story (MapTrainingMode) and the second story (MapEventMode), against a team of the same level.</summary>
    public IEnumerable<Situation> Planets =>
        from galaxy in new[] { "MapTrainingMode/MapTrainingMode", "MapBattleMode/MapEventMode" }
        from zone in teams.Resources.Load<WorldMapGalaxyScriptable>("ScriptableObjects/PlayWorldMap/" + galaxy).Zones
        select new Situation(zone.Id, seed => CreateBattleAtNode(seed, (IWorldMapNodeEncounterData)zone.Nodes[seed % zone.Nodes.Length]), atLeastHalf);

    public IEnumerable<Advantage> Advantages =>
    [
        new("five levels", seed => CreateRandomBattle(seed, AdvantageLevel + 5, AdvantageLevel), seed => CreateRandomBattle(seed, AdvantageLevel - 5, AdvantageLevel)),
        new("a star", seed => CreateRandomBattle(seed, AdvantageLevel, AdvantageLevel, extraStars: 1), seed => CreateRandomBattle(seed, AdvantageLevel, AdvantageLevel, extraStars: -1)),
        new("the right type", seed => CreateBattleOfTypes(seed, AlienTypeRelationship.ADVANTAGE), seed => CreateBattleOfTypes(seed, AlienTypeRelationship.DISADVANTAGE)),
    ];

    public Situation Even(int level) => new($"even at level {level}", seed => CreateRandomBattle(seed, level, level), WinRate: new(.58f, .65f), Seconds: new(75, 120));

    BattleSetup CreateFirstBattle(int seed)
    {
        Fighter[] opponentAliens = [NewAlien("sporrow") with { Form = 1 }, NewAlien("drummox")];
        return new(seed, Habits.Average, [NewAlien("rhamok"), NewAlien("lumbell")], opponentAliens, AiProfile: "Gentle", HeroStars: 1);
    }

    /// <summary>Creates a battle against the authored opponent of a node. The player's random aliens are as strong as the first one there.</summary>
    BattleSetup CreateBattleAtNode(int seed, IWorldMapNodeEncounterData node)
    {
        var template = node.EnemyInstance;
        Fighter[] opponentAliens = [.. template.AlienLoadoutTemplates
            .Select(alien => new Fighter(teams.IndexOf(alien.AlienBase.BaseID), alien.Level, alien.StarTier, int.Parse(alien.ArchetypeId)))];
        var playerAliens = CreateRandomTeam(new(Seeds.Scramble(seed)), opponentAliens[0].Level, opponentAliens[0].Stars);
        return teams.CreateBattle(seed, opponentAliens[0].Level, playerAliens, opponentAliens) with { Leader = template };
    }

    Fighter NewAlien(string name) => new(teams.IndexOf(name), Level: 1, Stars: 1, Form: 0);

    BattleSetup CreateRandomBattle(int seed, int playerLevel, int opponentLevel, int extraStars = 0)
    {
        var random = new Random(Seeds.Scramble(seed));
        int stars = teams.GetUsualStars(opponentLevel);
        return teams.CreateBattle(seed, opponentLevel, CreateRandomTeam(random, playerLevel, stars + extraStars), CreateRandomTeam(random, opponentLevel, stars));
    }

    /// <summary>Creates a battle against three aliens of one type. The player's aliens have the given relationship to that type.</summary>
    BattleSetup CreateBattleOfTypes(int seed, AlienTypeRelationship relationship)
    {
        var random = new Random(Seeds.Scramble(seed));
        var opponentType = teams.Aliens[random.Next(teams.Aliens.Count)].AlienType!;
        int stars = teams.GetUsualStars(AdvantageLevel);
        return teams.CreateBattle(seed, AdvantageLevel,
            CreateRandomTeam(random, AdvantageLevel, stars, alien => alien.CheckRelationshopAgainstAlienTypeID(opponentType.AlienTypeId) == relationship),
            CreateRandomTeam(random, AdvantageLevel, stars, alien => alien.AlienType == opponentType));
    }

    Fighter[] CreateRandomTeam(Random random, int level, int stars, Func<AlienBaseScriptable, bool>? isAllowed = null)
    {
        int[] aliens = [.. Enumerable.Range(0, teams.Aliens.Count).Where(alien => isAllowed == null || isAllowed(teams.Aliens[alien]))];
        random.Shuffle(aliens);
        return [.. aliens.Take(3).Select(alien => new Fighter(alien, level, stars, random.Next(2)))];
    }
}
