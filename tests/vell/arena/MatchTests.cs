using System.Globalization;
using System.Text;
using Kestra.Vantrel.Util.Promise;
using Vell.App.Debug;
using Vell.Arena;
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.WorldMap;

namespace Vell.Tests.Arena;

public class MatchTests
{
    const float MaxMatchSeconds = 30 * 60;

    /// <summary>From this seed on, a few matches are enough to see every kind of end except the rare draw.</summary>
    const int FirstSeed = 21;

    static readonly string[] Tiles = ["TileStrength", "TileSmart", "TileSpeed"];

    /// <summary>Houses of the arena, each with its own rules. Null for no special rules.</summary>
    static readonly string?[] Houses = [null, "SecondWind", "Bounty"];

    /// <summary>How many matches are played. Set the environment variable for a longer run.</summary>
    static readonly int matchCount = int.Parse(Environment.GetEnvironmentVariable("VELL_ARENA_MATCHES") ?? "5", CultureInfo.InvariantCulture);

    /// <summary>Plays a match in which the left side matches random tiles. Returns the course of the match as text.</summary>
    static string Play(int seed)
    {
        using var arena = new TestArena(seed);
        var course = new StringBuilder();
        arena.Container.Signals.Subscribe<CombatBoutCompletedSignal>(bout => course.Append(
            $"{bout.torkCombatBoutSummary.FinishType} {bout.torkCombatBoutSummary.LeftWon} {bout.torkCombatBoutSummary.NumRounds}, "));
        var encounter = (MutableEncounterInstance)arena.Container.Resolve<IEncounterInstance>();
        if (Houses[seed % Houses.Length] is { } house)
            encounter.EncounterScripting = arena.World.Resources.Load<EncounterScriptingScriptable>("ScriptableObjects/Arena/Encounters/" + house);
        arena.Container.Instantiator.Create<CombatDirector>();

        PlayUntil(arena, encounter.CompletionPromise, seed);

        // Doesn't start another match, but returns the promise of the one that has just ended.
        var match = arena.System.StartCombat();
        var (outcome, summary) = match.Result;
        Assert.All(summary.AllBouts, bout => Assert.True(bout.NumRounds > 0));
        Assert.Equal(outcome, encounter.CompletionPromise.Result.Outcome);
        Assert.Equal(outcome == EncounterOutcome.win, summary.LeftPoints >= arena.System.ScoreTarget);
        return course.Append($"{summary.LeftPoints}:{summary.RightPoints}").ToString();
    }

    /// <summary>Plays for the left side until the match ends: uses each technique once it is charged, and matches tiles at regular intervals.</summary>
    /// <param name="favouriteTile">The tile that is matched first in each bout and again now and then, or null for random tiles only.</param>
    internal static void PlayUntil(TestArena arena, IPromise matchEnd, int seed, string? favouriteTile = null, float secondsPerMatch = 1.5f)
    {
        var board = arena.Container.Resolve<SimulatedBoard>();
        var random = new Random(seed);
        int bout = 0;
        for (float nextMatchTime = 0; matchEnd.IsPending(); arena.Step())
        {
            Assert.True(arena.World.Time.Now < MaxMatchSeconds, "The match never ends");
            if (board.IsLocked || arena.World.Time.Now < nextMatchTime) continue;
            nextMatchTime = arena.World.Time.Now + secondsPerMatch;
            if (arena.LeftTork.CombatAbilityGroup.CombatAbilities.FirstOrDefault(technique => technique.IsCharged && technique.Usable.Current) is { } chargedTechnique)
                chargedTechnique.RunAbility();
            else
            {
                bool isFirst = bout != arena.System.CombatTurnManager.BoutNumber;
                bout = arena.System.CombatTurnManager.BoutNumber;
                string tile = favouriteTile != null && (isFirst || random.Next(3) == 0) ? favouriteTile : Tiles[random.Next(Tiles.Length)];
                board.Match(arena.Tile(tile), random.Next(3, 6));
            }
        }
    }

    [Fact]
    public void Bouts_end_in_every_way_but_a_draw_and_the_same_seed_gives_the_same_match()
    {
        var courses = Enumerable.Range(FirstSeed, matchCount).Select(Play).ToList();
        Assert.All(Enum.GetNames<BoutResult>().Except([nameof(BoutResult.Draw)]), result => Assert.Contains(courses, match => match.Contains(result)));
        Assert.Equal(courses, Enumerable.Range(FirstSeed, matchCount).Select(Play));
    }

    /// <summary>
    /// An alien loses by having no health left (it bursts), by being out of the ring, or by having no stamina left. If both aliens are burst or out, the left
    /// side wins, because its victory is checked first.
    /// </summary>
    [Theory]
    [InlineData("left burst, right burst", BoutResult.BurstFinish, true)]
    [InlineData("left burst, right out", BoutResult.RingOutFinish, true)]
    [InlineData("left out, right tired", BoutResult.RingOutFinish, false)]
    [InlineData("left tired", BoutResult.StaminaFinish, false)]
    [InlineData("left tired, right tired", BoutResult.Draw, false)]
    public void A_burst_or_ring_out_decides_a_bout_before_stamina_and_two_exhausted_aliens_draw(string state, BoutResult expectedFinish, bool leftWins)
    {
        using var arena = new TestArena();
        var turns = arena.System.CombatTurnManager;
        TorkCombatBoutSummary? bout = null;
        arena.Container.Signals.Subscribe<CombatBoutCompletedSignal>(signal => bout ??= signal.torkCombatBoutSummary);
        arena.System.StartCombat();
        while (turns.EncounterInfo.Current.BoutInfo.BoutPhase != TorkCombatBoutPhase.Round) arena.Step();
        foreach (string part in state.Split(", "))
        {
            var tork = part.StartsWith("left") ? arena.LeftTork : arena.RightTork;
            if (part.EndsWith("burst")) tork.GetMeter(CombatTorkMeterType.Burst).SetValue(0);
            else if (part.EndsWith("out")) tork.MoveTorkTo(100);
            // Takes all stamina away: the number of charges is stored as the minimum of the stamina meter.
            else tork.SetMinimumValue(0);
        }
        turns.BoutControlService.TryEndBout(checkForStamina: true);
        for (int i = 0; i < 300 && bout == null; i++) arena.Step();

        Assert.Equal(expectedFinish, bout?.FinishType);
        Assert.Equal(leftWins, bout?.LeftWon);
    }

    [Fact]
    public void An_event_handler_that_throws_stops_neither_the_match_nor_the_other_handlers()
    {
        using var arena = new TestArena();
        var turns = arena.System.CombatTurnManager;
        int callCount = 0;
        turns.EncounterInfo.OnValueChanged += Fail;
        turns.OnResolvingStaminaForTeam += _ => Fail();
        turns.OnResolvingStaminaForTeam += _ => callCount++;
        var match = arena.System.StartCombat();
        PlayUntil(arena, match, seed: 1);
        Assert.True(callCount > 0);
        Assert.NotEqual(0, arena.Log.RemoveAll(static entry => entry.Type == LogType.Exception));

        static void Fail() => throw new InvalidOperationException("Nobody listens");
    }

    [Fact]
    public void The_combat_director_prepares_the_board_and_completes_the_encounter_with_the_result()
    {
        using var arena = new TestArena();
        var encounter = (MutableEncounterInstance)arena.Container.Resolve<IEncounterInstance>();
        var logic = new SceneObject("Logic");
        logic.Add<ArenaProbe>();
        var relic = arena.Tile("TileRelic");
        encounter.EncounterScripting = new EncounterScriptingScriptable { CombatLogic = [logic], ExtraTileSettings = new() { extratiles = [relic] } };
        var director = arena.Container.Instantiator.Create<CombatDirector>();
        // The timer dispatches when the player's time runs short, at most once a round.
        int timeWarnings = 0;
        arena.Spawn<CombatTimerDispatcher>().OnDispatch += () => timeWarnings++;
        arena.Step();
        Assert.Equal([relic], arena.Container.Resolve<TileManager>().ExtraTiles);
        Assert.NotNull(arena.World.Scenes.Find<ArenaProbe>());

        PlayUntil(arena, encounter.CompletionPromise, seed: 1);

        Assert.Equal(arena.System.StartCombat().Result.encounterOutcome, encounter.CompletionPromise.Result.Outcome);
        Assert.InRange(timeWarnings, 1, arena.System.StartCombat().Result.matchSummary.AllBouts.Sum(bout => bout.NumRounds));
        // A finished encounter can't be finished again.
        var result = encounter.CompletionPromise.Result;
        director.FinishCombat(EncounterOutcome.withdrew);
        Assert.Same(result, encounter.CompletionPromise.Result);
    }
}
