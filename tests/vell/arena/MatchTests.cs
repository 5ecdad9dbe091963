using System.Text;
using Vell.App.Debug;
using Vell.Game.WorldMap;
using Vell.Legacy.Arena;

namespace Vell.Tests.Arena;

public class MatchTests
{
    const float LongestMatch = 30 * 60;

    static readonly string[] Tiles = ["TileStrength", "TileSmart", "TileSpeed"];

    /// <summary>Somebody plays the left side without much thought.</summary>
    static string Play(int seed)
    {
        using var arena = new TestArena(seed);
        var board = arena.Container.Resolve<SimulatedBoard>();
        var random = new Random(seed);
        var course = new StringBuilder();
        arena.Container.Signals.Subscribe<CombatBoutCompletedSignal>(bout => course.Append(
            $"{bout.torkCombatBoutSummary.FinishType} {bout.torkCombatBoutSummary.LeftWon} {bout.torkCombatBoutSummary.NumRounds}, "));

        var match = arena.System.StartCombat();
        Assert.Same(match, arena.System.StartCombat());
        for (float next = 0; match.IsPending(); arena.Step())
        {
            Assert.True(arena.World.Time.Now < LongestMatch, $"The match never ends: {course}");
            if (board.IsLocked || arena.World.Time.Now < next) continue;
            board.Match(arena.Tile(Tiles[random.Next(Tiles.Length)]), random.Next(3, 6));
            next = arena.World.Time.Now + 1.5f;
        }

        var (outcome, summary) = match.Result;
        Assert.Equal(outcome == EncounterOutcome.win, summary.LeftPoints >= arena.System.ScoreTarget);
        return course.Append($"{summary.LeftPoints}:{summary.RightPoints}").ToString();
    }

    [Fact]
    public void Matches_end_in_every_way_and_the_same_seed_gives_the_same_match()
    {
        var matches = Enumerable.Range(1, 5).Select(Play).ToList();
        Assert.All(Enum.GetNames<BoutResult>(), result => Assert.Contains(matches, match => match.Contains(result)));
        Assert.Equal(matches, Enumerable.Range(1, 5).Select(Play));
    }
}
