using System.Globalization;
using Vell.Arena;
using Vell.Game.Battle;
using Vell.Game.WorldMap;
using Xunit.Abstractions;

namespace Vell.Tests.Arena;

public class HouseRuleTests(ITestOutputHelper output)
{
    /// <summary>As many as a person finds, so that both teams win.</summary>
    const float BetweenMatches = 2.4f;

    static readonly string?[] customs = [null, "SecondWind", "GrandGong"];

    /// <summary>How many are played with each first match, for a longer look.</summary>
    static readonly int matches = int.Parse(Environment.GetEnvironmentVariable("VELL_ARENA_MATCHES") ?? "10", CultureInfo.InvariantCulture);

    [Theory]
    [InlineData("TileStrength", BoutResult.BurstFinish)]
    [InlineData("TileSmart", BoutResult.StaminaFinish)]
    [InlineData("TileSpeed", BoutResult.RingOutFinish)]
    public void The_first_match_of_a_bout_decides_how_it_ends(string firstMatch, BoutResult usual)
    {
        var played = Enumerable.Range(1, matches).Select(seed => Play(seed, firstMatch)).ToList();
        var bouts = played.SelectMany(static match => match.AllBouts).ToList();
        var ends = bouts.CountBy(static bout => bout.FinishType).OrderByDescending(static end => end.Value).ToList();
        output.WriteLine(string.Join(", ", ends.Select(end => $"{end.Key} {100 * end.Value / bouts.Count} %")));
        output.WriteLine($"{played.Count(static match => match.PlayerWon)} of {matches} matches won, {bouts.Average(static bout => bout.NumRounds):0.0} rounds a bout");
        Assert.Equal(usual, ends[0].Key);
    }

    /// <summary>Any two aliens, in any house.</summary>
    static TorkCombatMatchSummary Play(int seed, string firstMatch)
    {
        var random = new Random(seed);
        using var arena = new TestArena(seed, null, Draw(random), Draw(random));
        var encounter = (MutableEncounterInstance)arena.Container.Resolve<IEncounterInstance>();
        if (customs[random.Next(customs.Length)] is { } custom)
            encounter.EncounterScripting = arena.World.Resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/" + custom);
        arena.Container.Instantiator.Create<CombatDirector>();
        var match = arena.System.StartCombat();
        MatchTests.PlayUntil(arena, match, seed, firstMatch, BetweenMatches);
        return match.Result.matchSummary;
    }

    static TestFighter Draw(Random random)
    {
        var aliens = ContentFolder.Default.Files.Where(static file => file.StartsWith("ScriptableObjects/BaseTork/Production/")).ToList();
        return new(Path.GetFileNameWithoutExtension(aliens[random.Next(aliens.Count)]), random.Next(2).ToString(CultureInfo.InvariantCulture));
    }
}
