/*
 * Checks how bouts and responders work with the camera shots of a stadium. FakeStadium records the
 * shots it is asked to show and moves them on only when the test calls Advance, so a test can see
 * whether the game waits for a shot. The bout tests call Advance and arena.Step in turn for each
 * frame, up to MaxFrames, so that a blocked match fails an assertion and doesn't run forever. The
 * responder tests start a single ResponderPlaySingleShot and drive it by hand.
 */
using Vell.App.Debug;
using Vell.Arena;
using Vell.Framework.Presentation;
using Vell.Game.Battle;

namespace Vell.Tests.Arena;

public class ShotTests
{
    /// <summary>More than any bout takes.</summary>
    const int MaxFrames = 20_000;

    [Fact]
    public void A_bout_shows_its_shots_in_order_and_waits_for_each_of_them()
    {
        var stadium = new FakeStadium();
        using var arena = new TestArena(seed: 1, stadium);
        var bouts = new List<TorkCombatBoutSummary>();
        arena.Container.Signals.Subscribe<CombatBoutCompletedSignal>(bout => bouts.Add(bout.torkCombatBoutSummary));
        arena.System.StartCombat();
        // Two seconds pass without Advance, so the launch shot can't end. If the match didn't wait
        // for it, another shot would be on the list.
        arena.Step(60);
        Assert.Equal(["Launch"], stadium.ShownShots);

        // Ends with the first completed bout. Steps alone wouldn't get there, because each shot
        // needs Advance to move on.
        for (int frame = 0; frame < MaxFrames && bouts.Count == 0; frame++)
        {
            stadium.Advance();
            arena.Step();
            // The left side has no player, so the test matches tiles for it. Relic tiles bring no attacks.
            if (arena.Left.MatchTimer.TimeLeftNormalized.Current > 0) arena.Container.Resolve<SimulatedBoard>().Match(arena.Tile("TileRelic"), count: 3);
        }

        // The right side wins. Shots are reversed if the right side is the one that acts.
        string finish = bouts[0].FinishType == BoutResult.Draw ? "MutualStaminaFinish" : bouts[0].FinishType + " reversed";
        // Distinct keeps the first appearance of each shot, so repeated attacks count once while
        // the order is still checked. A finish by burst, for example, is expected as "BurstFinish
        // reversed".
        Assert.Equal(["Launch", "LaunchBoostResolve", "Attack reversed", finish], stadium.ShownShots.Distinct());
    }

    [Fact]
    public void A_shot_that_interrupts_an_attack_does_not_block_the_match()
    {
        var stadium = new FakeStadium();
        using var arena = new TestArena(seed: 1, stadium);
        var match = arena.System.StartCombat();
        var turns = arena.System.CombatTurnManager;
        // Stops as soon as the second bout begins. The loop also ends if the match is over or the
        // frames run out, and the last assertion tells these cases apart. If the board is locked
        // on a 90th frame, the next try comes 90 frames later.
        for (int frame = 0; frame < MaxFrames && match.IsPending() && turns.BoutNumber < 2; frame++)
        {
            stadium.Advance();
            arena.Step();
            // Matches tiles every three seconds.
            if (frame % 90 == 0 && !arena.Container.Resolve<SimulatedBoard>().IsLocked) arena.Container.Resolve<SimulatedBoard>().Match(arena.Tile("TileStrength"), count: 3);
        }
        // The shot of an alien that strikes back in the middle of an attack.
        Assert.Contains("Payback", stadium.ShownShots);
        Assert.Equal(2, turns.BoutNumber);
    }

    /// <summary>
    /// Three hits meet two responders. Hold stays on the last one, which gives 0 1 1, and Loop
    /// returns to the first, which gives 0 1 0.
    /// </summary>
    [Theory]
    [InlineData(ResponderPlaySingleShot.HitResponderMode.Hold, "0 1 1")]
    [InlineData(ResponderPlaySingleShot.HitResponderMode.Loop, "0 1 0")]
    public void Responders_run_with_each_hit_of_a_shot_and_then_repeat_the_last_one_or_start_over(ResponderPlaySingleShot.HitResponderMode mode, string expectedOrder)
    {
        var stadium = new FakeStadium();
        using var arena = new TestArena(seed: 1, stadium);
        var order = new List<int>();
        var logic = arena.Spawn<ResponderPlaySingleShot>(pointsInVault: 0, (shot, _) => (shot.ShotIdentifier, shot.ResponderMode) = ("Leap", mode));
        logic.Responders = [CreateResponder(0), CreateResponder(1)];
        var segment = logic.RequestQueueSegment(extras: null);
        segment.StartSegment();
        // The shot has three hits.
        for (int i = 0; i < 3; i++) stadium.Advance();
        // All hits have been dealt, but the shot itself isn't over. It takes one more Advance to
        // finish the segment.
        Assert.True(segment.SegmentFinished.IsPending());
        stadium.Advance();

        Assert.Equal(expectedOrder, string.Join(' ', order));
        Assert.True(segment.SegmentFinished.IsResolved());

        // Creates a responder that adds its number to the shared list, so that the list shows who
        // was called and in which order.
        SceneObject CreateResponder(int number)
        {
            var responder = arena.Left.Object.CreateChild("Responder");
            responder.Add<HitListener>().HitReceived = _ => order.Add(number);
            return responder;
        }
    }

    [Fact]
    public void An_unknown_shot_logs_an_error_but_the_logic_goes_on()
    {
        using var arena = new TestArena(seed: 1, new FakeStadium());
        var segment = arena.Spawn<ResponderPlaySingleShot>(pointsInVault: 0, (shot, _) => shot.ShotIdentifier = "Unknown").RequestQueueSegment(extras: null);
        segment.StartSegment();
        // Resolved without Advance or a step: no shot was started, so nothing could finish the
        // segment later.
        Assert.True(segment.SegmentFinished.IsResolved());
        Assert.Contains(arena.Log, entry => entry.Text.Contains("Invalid shot identifier 'Unknown'"));
        // Otherwise the error would fail the test at its end.
        arena.Log.Clear();
    }

    /// <summary>
    /// Passes the hit that comes with an event on to the test.
    /// </summary>
    sealed class HitListener : Component, IActionResponder
    {
        /// <summary>
        /// Does nothing by default, so the listener can be called before a handler is set.
        /// </summary>
        public Action<DiscreteWeightedHit> HitReceived = _ => { };

        public void DispatchEvent(IVantrelWrapper? extras)
        {
            // Extras have to be there, because the hit travels inside them. Extras without a hit
            // are ignored.
            if (extras!.TryResolve<DiscreteWeightedHit>(out var hit)) HitReceived(hit);
        }
    }
}
