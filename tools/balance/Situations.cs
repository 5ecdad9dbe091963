using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>A kind of bout, with targets for how often players should win and how long it should take.</summary>
public sealed record Situation(string Name, Func<int, BattleSetup> Make, TargetRange Wins, TargetRange? Seconds = null);

/// <summary>An advantage for the player, with bouts in which the player has it and bouts in which the opponent has it.</summary>
public sealed record Advantage(string Name, Func<int, BattleSetup> With, Func<int, BattleSetup> Against);

/// <summary>The kinds of bouts that players meet in the game, with random teams.</summary>
public sealed class Situations(Teams teams)
{
    const int UsualLevel = 16;

    static readonly TargetRange nearlyAll = new(.95f, 1), noWall = new(.5f, 1);

    public IEnumerable<Situation> All =>
    [
        new("first bout", FirstBout, nearlyAll, new(45, 75)),
        new("first bout, newcomer", seed => FirstBout(seed) with { Habits = Habits.Newcomer }, nearlyAll),
        .. AllEven,
        .. Planets,
    ];

    /// <summary>Bouts between two teams of the same strength, at levels with every number of stars.</summary>
    public IEnumerable<Situation> AllEven => new[] { 1, 8, 12, UsualLevel, 20, 25, 30, 38 }.Select(Even);

    /// <summary>The authored opponents of each planet of the story, against a team of the same level.</summary>
    public IEnumerable<Situation> Planets =>
        from galaxy in new[] { "MapTrainingMode/MapTrainingMode", "MapBattleMode/MapEventMode" }
        from zone in teams.Resources.Load<WorldMapGalaxyScriptable>("ScriptableObjects/PlayWorldMap/" + galaxy).Zones
        select new Situation(zone.Id, seed => AtNode(seed, (IWorldMapNodeEncounterData)zone.Nodes[seed % zone.Nodes.Length]), noWall);

    public IEnumerable<Advantage> Advantages =>
    [
        new("five levels", seed => Draw(seed, UsualLevel + 5, UsualLevel), seed => Draw(seed, UsualLevel - 5, UsualLevel)),
        new("a star", seed => Draw(seed, UsualLevel, UsualLevel, moreStars: 1), seed => Draw(seed, UsualLevel, UsualLevel, moreStars: -1)),
        new("the right type", seed => DrawTypes(seed, AlienTypeRelationship.ADVANTAGE), seed => DrawTypes(seed, AlienTypeRelationship.DISADVANTAGE)),
    ];

    public Situation Even(int level) => new($"even at level {level}", seed => Draw(seed, level, level), new(.58f, .65f), new(75, 120));

    BattleSetup FirstBout(int seed)
    {
        Fighter[] opponents = [Fresh("sporrow") with { Form = 1 }, Fresh("drummox")];
        return new(seed, Habits.Average, [Fresh("rhamok"), Fresh("lumbell")], opponents, "Gentle", HeroStars: 1);
    }

    BattleSetup AtNode(int seed, IWorldMapNodeEncounterData node)
    {
        var template = node.EnemyInstance;
        Fighter[] opponents = [.. template.AlienLoadoutTemplates
            .Select(alien => new Fighter(teams.IndexOf(alien.AlienBase.BaseID), alien.Level, alien.StarTier, int.Parse(alien.ArchetypeId)))];
        var players = DrawTeam(new(Seeds.For(seed)), opponents[0].Level, opponents[0].Stars);
        return teams.CreateBout(seed, opponents[0].Level, players, opponents) with { Leader = template };
    }

    Fighter Fresh(string name) => new(teams.IndexOf(name), 1, 1, 0);

    BattleSetup Draw(int seed, int playersLevel, int opponentsLevel, int moreStars = 0)
    {
        var random = new Random(Seeds.For(seed));
        int stars = teams.StarsFor(opponentsLevel);
        return teams.CreateBout(seed, opponentsLevel, DrawTeam(random, playersLevel, stars + moreStars), DrawTeam(random, opponentsLevel, stars));
    }

    /// <summary>Creates a bout against three aliens of one type. The player's aliens have the given relationship to that type.</summary>
    BattleSetup DrawTypes(int seed, AlienTypeRelationship relationship)
    {
        var random = new Random(Seeds.For(seed));
        var opponents = teams.Aliens[random.Next(teams.Aliens.Count)].AlienType!;
        int stars = teams.StarsFor(UsualLevel);
        return teams.CreateBout(seed, UsualLevel,
            DrawTeam(random, UsualLevel, stars, alien => alien.CheckRelationshopAgainstAlienTypeID(opponents.AlienTypeId) == relationship),
            DrawTeam(random, UsualLevel, stars, alien => alien.AlienType == opponents));
    }

    Fighter[] DrawTeam(Random random, int level, int stars, Func<AlienBaseScriptable, bool>? allowed = null)
    {
        int[] aliens = [.. Enumerable.Range(0, teams.Aliens.Count).Where(alien => allowed == null || allowed(teams.Aliens[alien]))];
        random.Shuffle(aliens);
        return [.. aliens.Take(3).Select(alien => new Fighter(alien, level, stars, random.Next(2)))];
    }
}
