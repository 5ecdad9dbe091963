/*
 * Runs the responders that pick, strengthen, spawn or announce something in the course of an
 * ability, and checks what they leave behind. Most tests spawn a responder into a TestArena, set
 * its fields, start the segment from RequestQueueSegment and step the arena. Results are read from
 * probes that record their calls, from events of the arena or from the vault and the time scale.
 * Fields and event handlers must be set before the segment starts.
 */
using Vell.Framework.Presentation;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class SequenceTests
{
    /// <summary>
    /// A total of at most one leaves the weights as they are: with .2 and .3, a draw of .1 falls to
    /// the first, .45 lies below .5 and falls to the second, and .6 is beyond both. A larger total
    /// is scaled to fit: with 2 and 3 the first gets two fifths, so .39 still chooses it, and a
    /// draw of exactly 1 must choose the second and not run off the end. Weights without a positive
    /// total choose none.
    /// </summary>
    [Theory]
    [InlineData(.2f, .3f, .1f, "first")]
    [InlineData(.2f, .3f, .45f, "second")]
    [InlineData(.2f, .3f, .6f, "none")]
    [InlineData(2, 3, .39f, "first")]
    [InlineData(2, 3, 1, "second")]
    [InlineData(0, -1, 0, "none")]
    public void A_random_sequence_is_chosen_by_weight_and_weights_below_one_in_total_may_choose_none(
        float firstWeight, float secondWeight, float randomNumber, string expectedSequence)
    {
        using var arena = new TestArena();
        // The probe is added to the template, so it sits on the same object as the dispatcher and
        // records when the dispatcher runs.
        var none = arena.Spawn<BaseDispatcher>(pointsInVault: 0, (_, template) => template.Add<ArenaProbe>());
        var probes = new[] { arena.Spawn<ArenaProbe>(pointsInVault: 0), arena.Spawn<ArenaProbe>(pointsInVault: 0), none.Get<ArenaProbe>()! };
        var logic = arena.Spawn<ResponderRunRandomSequence>(pointsInVault: 0);
        logic.Sequences = [new() { Weight = firstWeight, Sequence = probes[0].Object }, new() { Weight = secondWeight, Sequence = probes[1].Object }];
        logic.onNoSeqeunceTriggered = none;
        // Fixes the draw in advance. It has to come before the request, so that the choice can't
        // use up another number.
        arena.World.Random.SetNextDraws(randomNumber);

        logic.RequestQueueSegment(extras: null).StartSegment();
        arena.Step();

        // Joins the names of all probes that were called, so a run of two sequences would give
        // "first second" and fail, too.
        Assert.Equal(expectedSequence, string.Join(' ', new[] { "first", "second", "none" }.Where((_, i) => probes[i].Calls.Count > 0)));
    }

    [Fact]
    public void Vault_points_strengthen_the_current_attack_or_make_a_new_one()
    {
        using var arena = new TestArena();
        var hits = new List<(MutableAttackSelector, float)>();
        // Registered before the first run, so that the empty list further down really means that
        // no hit was reported.
        arena.Container.Resolve<AttackSequenceProcessor>().OnHit += (hitSelector, power) => hits.Add((hitSelector, power));
        var logic = arena.Spawn<ResponderPerformOrModifyAttackUsingVault>(pointsInVault: 4, (responder, template) =>
            (responder.PointVault, responder.Target, responder.DrainVault) = (template.Get<CVXPointVault>()!, template.Get<TargetSelector>()!, false));
        // The responder builds its own selector. Finding this one in the attack and among the hits
        // therefore relies on selectors being compared by their content.
        var selector = new MutableAttackSelector(TorkSequenceType.BaseBurst, Target: arena.RightTork, Attacker: arena.LeftTork);

        var attack = new MutableAttackInstance();
        logic.RequestQueueSegment(extras: new BasicActionResponse<MutableAttackInstance>(attack)).StartSegment();
        // The four points of the vault became the power of the attack passed in as the extras. The
        // responder only modifies that attack and leaves it to its owner to perform it.
        Assert.Equal(4, attack.Attacks[selector]);
        Assert.Empty(hits);

        // Without a current attack, the logic makes its own.
        logic.DrainVault = true;
        // The vault still holds its four points, because the first run didn't drain it. That is
        // why the new attack has a power of 4 again.
        logic.RequestQueueSegment(extras: null).StartSegment();
        arena.Step();
        Assert.Equal((selector, 4), Assert.Single(hits));
        Assert.Equal(0, logic.Vault().TotalCount.Current);
    }

    [Fact]
    public void A_spawned_sequence_belongs_to_the_team_of_its_target()
    {
        using var arena = new TestArena();
        var template = new SceneObject("Logic");
        template.Add<ArenaProbe>();
        // Takes the selector of the responder's own object as the override, so the spawned
        // sequence goes to the team of that selector's target and not to the left team.
        var logic = arena.Spawn<ResponderSpawnCombatSequence>(pointsInVault: 0, (responder, owner) => responder.targetSelectionOverride = owner.Get<TargetSelector>());
        logic.abilitySequenceGO = template;

        logic.RequestQueueSegment(extras: null).StartSegment();
        arena.Step();

        Assert.Null(arena.Left.Object.GetInChildren<ArenaProbe>());
        var probe = arena.Right.Object.GetInChildren<ArenaProbe>()!;
        Assert.Same(arena.RightTork, probe.Tork);
        Assert.Single(probe.Calls);
    }

    /// <summary>The speed drops quickly, is lowest after half a second, and then rises smoothly.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(.25f, .129f)]
    [InlineData(.5f, .05f)]
    [InlineData(.75f, .525f)]
    [InlineData(1, 1)]
    public void Announcing_an_ability_slows_time_down_to_a_twentieth_and_back_within_a_second(float seconds, float expectedSpeed) =>
        Assert.Equal(expectedSpeed, ResponderAnnounceAbility.SpeedAt(seconds), .001f);

    /// <summary>
    /// The announcement lasts a second, or 30 frames. Both cases first run 10 frames and sit
    /// through a pause, then one loses its logic and the other runs to its end.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_ability_announcement_waits_out_a_pause_and_ends_if_its_logic_is_destroyed(bool isDestroyed)
    {
        using var arena = new TestArena();
        var template = new SceneObject("Logic");
        template.Add<ResponderAnnounceAbility>();
        // Bound into the logic's container below, so that the test pauses and reads the same
        // manager that the announcement slows down.
        var time = arena.Container.Instantiator.Create<Kestra.Vantrel.Util.TimeDilationManager>();
        var logic = arena.Left.CombatTeam.SpawnCombatLogic(template, visuals: null, container =>
        {
            container.Bind<AbilityDescription>().ToInstance(new("Push"));
            container.Bind<Kestra.Vantrel.Util.TimeDilationManager>().ToInstance(time);
        });
        TorkNumber? shownText = null;
        arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += number => shownText = number;
        var segment = logic.Get<ResponderAnnounceAbility>()!.RequestQueueSegment(extras: null);
        segment.StartSegment();
        // The description says "Push", so the capitals come from the announcement.
        Assert.Equal("PUSH", shownText?.Text);
        Assert.Equal(Color.White, shownText?.Colour);
        arena.Step(10);
        Assert.True(segment.SegmentFinished.IsPending() && time.CurrentTargetTimeScale < 1);

        var pause = time.PauseGame();
        // Twice as long as the whole announcement. It would be over by now if paused frames
        // counted.
        arena.Step(60);
        Assert.True(segment.SegmentFinished.IsPending());
        pause.Finish();

        if (isDestroyed) logic.Destroy();
        // A destroyed logic must end its segment in the very next frame. Otherwise 30 more frames
        // make 40 without the pause, enough for the full second.
        arena.Step(isDestroyed ? 1 : 30);
        Assert.True(segment.SegmentFinished.IsResolved());
        // Holds for the destroyed logic as well: an announcement that is cut off must not leave
        // the game in slow motion.
        Assert.Equal(1, time.CurrentTargetTimeScale);
    }
}
