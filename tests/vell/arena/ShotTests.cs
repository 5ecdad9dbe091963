using Vell.App.Debug;
using Vell.Arena;
using Vell.Framework.Presentation;
using Vell.Game.Battle;

namespace Vell.Tests.Arena;

public class ShotTests
{
    [Fact]
    public void A_bout_shows_its_shots_in_order_and_waits_for_each_of_them()
    {
        var stadium = new FakeStadium();
        using var arena = new TestArena(1, stadium);
        var bouts = new List<TorkCombatBoutSummary>();
        arena.Container.Signals.Subscribe<CombatBoutCompletedSignal>(bout => bouts.Add(bout.torkCombatBoutSummary));
        arena.System.StartCombat();
        arena.Step(60);
        Assert.Equal(["Launch"], stadium.Shown);

        for (int i = 0; i < 20000 && bouts.Count == 0; i++)
        {
            stadium.Play();
            arena.Step();
            // The left side has no player, so the test matches tiles for it.
            if (arena.Left.MatchTimer.TimeLeftNormalized.Current > 0) arena.Container.Resolve<SimulatedBoard>().Match(arena.Tile("TileRelic"), 3);
        }

        string finish = bouts[0].FinishType == BoutResult.Draw ? "MutualStaminaFinish" : bouts[0].FinishType + " reversed";
        Assert.Equal(["Launch", "LaunchBoostResolve", "Attack reversed", finish], stadium.Shown.Distinct());
    }

    [Fact]
    public void A_shot_that_interrupts_an_attack_does_not_block_the_match()
    {
        var stadium = new FakeStadium();
        using var arena = new TestArena(1, stadium);
        var match = arena.System.StartCombat();
        var turns = arena.System.CombatTurnManager;
        for (int i = 0; i < 20000 && match.IsPending() && turns.BoutNumber < 2; i++)
        {
            stadium.Play();
            arena.Step();
            if (i % 90 == 0 && !arena.Container.Resolve<SimulatedBoard>().IsLocked) arena.Container.Resolve<SimulatedBoard>().Match(arena.Tile("TileStrength"), 3);
        }
        Assert.Contains("Payback", stadium.Shown);
        Assert.Equal(2, turns.BoutNumber);
    }

    [Theory]
    [InlineData(ResponderPlaySingleShot.HitResponderMode.Hold, "0 1 1")]
    [InlineData(ResponderPlaySingleShot.HitResponderMode.Loop, "0 1 0")]
    public void Responders_run_with_each_hit_of_a_shot_and_then_repeat_the_last_one_or_start_over(ResponderPlaySingleShot.HitResponderMode mode, string expected)
    {
        var stadium = new FakeStadium();
        using var arena = new TestArena(1, stadium);
        var order = new List<int>();
        var logic = arena.Spawn<ResponderPlaySingleShot>(0, (shot, _) => (shot.ShotIdentifier, shot.ResponderMode) = ("Leap", mode));
        logic.Responders = [Responder(0), Responder(1)];
        var segment = logic.RequestQueueSegment(null);
        segment.StartSegment();
        for (int i = 0; i < 3; i++) stadium.Play();
        Assert.True(segment.SegmentFinished.IsPending());
        stadium.Play();

        Assert.Equal((expected, true), (string.Join(' ', order), segment.SegmentFinished.IsResolved()));

        SceneObject Responder(int number)
        {
            var responder = arena.Left.Object.CreateChild("Responder");
            responder.Add<Listener>().Heard = hit => order.Add(number);
            return responder;
        }
    }

    [Fact]
    public void An_unknown_shot_logs_an_error_but_the_logic_goes_on()
    {
        using var arena = new TestArena(1, new FakeStadium());
        var segment = arena.Spawn<ResponderPlaySingleShot>(0, (shot, _) => shot.ShotIdentifier = "Unknown").RequestQueueSegment(null);
        segment.StartSegment();
        Assert.True(segment.SegmentFinished.IsResolved());
        Assert.Contains(arena.Log, entry => entry.Text.Contains("Invalid shot identifier 'Unknown'"));
        arena.Log.Clear();
    }

    sealed class Listener : Component, IActionResponder
    {
        public Action<DiscreteWeightedHit> Heard = _ => { };

        public void DispatchEvent(IVantrelWrapper? provider)
        {
            if (provider!.TryResolve<DiscreteWeightedHit>(out var hit)) Heard(hit);
        }
    }
}
