using System.Globalization;
using Vell.Arena;
using Vell.Game.Battle;
using Vell.Game.WorldMap;
using Xunit.Abstractions;

namespace Vell.Tests.Arena;

public class HouseRuleTests(ITestOutputHelper output)
{
    /// <summary>The pause between two matches of tiles, in seconds: as long as a person needs, so that each team wins some of the time.</summary>
    const float SecondsBetweenMatches = 2.4f;

    /// <summary>Houses of the arena, each with its own rules. Null for no special rules.</summary>
    static readonly string?[] houses = [null, "SecondWind", "GrandGong"];

    /// <summary>How many arena matches are played for each first match of tiles. Set the environment variable for a longer run.</summary>
    static readonly int matchCount = int.Parse(Environment.GetEnvironmentVariable("VELL_ARENA_MATCHES") ?? "10", CultureInfo.InvariantCulture);

    [Theory]
    [InlineData("TileStrength", BoutResult.BurstFinish)]
    [InlineData("TileSmart", BoutResult.StaminaFinish)]
    [InlineData("TileSpeed", BoutResult.RingOutFinish)]
    public void The_kind_of_tiles_matched_first_decides_how_most_bouts_end(string firstTile, BoutResult expectedFinish)
    {
        var summaries = Enumerable.Range(1, matchCount).Select(seed => Play(seed, firstTile)).ToList();
        var bouts = summaries.SelectMany(static match => match.AllBouts).ToList();
        var finishes = bouts.CountBy(static bout => bout.FinishType).OrderByDescending(static finish => finish.Value).ToList();
        output.WriteLine(string.Join(", ", finishes.Select(finish => $"{finish.Key} {100 * finish.Value / bouts.Count} %")));
        output.WriteLine($"{summaries.Count(static match => match.PlayerWon)} of {matchCount} matches won, {bouts.Average(static bout => bout.NumRounds):0.0} rounds a bout");
        // The most frequent finish.
        Assert.Equal(expectedFinish, finishes[0].Key);
    }

    /// <summary>Plays an arena match between two random aliens in a random house.</summary>
    static TorkCombatMatchSummary Play(int seed, string firstTile)
    {
        var random = new Random(seed);
        using var arena = new TestArena(seed, stadium: null, PickRandomAlien(random), PickRandomAlien(random));
        var encounter = (MutableEncounterInstance)arena.Container.Resolve<IEncounterInstance>();
        if (houses[random.Next(houses.Length)] is { } house)
            encounter.EncounterScripting = arena.World.Resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/" + house);
        arena.Container.Instantiator.Create<CombatDirector>();
        var match = arena.System.StartCombat();
        MatchTests.PlayUntil(arena, match, seed, firstTile, SecondsBetweenMatches);
        return match.Result.matchSummary;
    }

    static TestFighter PickRandomAlien(Random random)
    {
        var aliens = ContentFolder.Default.Files.Where(static file => file.StartsWith("ScriptableObjects/BaseTork/Production/")).ToList();
        // Each alien has two forms, "0" and "1".
        return new(Path.GetFileNameWithoutExtension(aliens[random.Next(aliens.Count)]), Form: random.Next(2).ToString(CultureInfo.InvariantCulture));
    }
}
