using Vell.Framework.Presentation;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class SequenceTests
{
    [Theory]
    [InlineData(.2f, .3f, .1f, "first")]
    [InlineData(.2f, .3f, .45f, "second")]
    [InlineData(.2f, .3f, .6f, "none")]
    [InlineData(2, 3, .39f, "first")]
    [InlineData(2, 3, 1, "second")]
    [InlineData(0, -1, 0, "none")]
    public void A_random_sequence_is_chosen_by_weight_and_weights_below_one_in_total_may_choose_none(float first, float second, float draw, string expected)
    {
        using var arena = new TestArena();
        var none = arena.Spawn<BaseDispatcher>(0, (_, template) => template.Add<ArenaProbe>());
        var probes = new[] { arena.Spawn<ArenaProbe>(0, (_, _) => { }), arena.Spawn<ArenaProbe>(0, (_, _) => { }), none.Get<ArenaProbe>()! };
        var logic = arena.Spawn<ResponderRunRandomSequence>(0, (_, _) => { });
        logic.Sequences = [new() { Weight = first, Sequence = probes[0].Object }, new() { Weight = second, Sequence = probes[1].Object }];
        logic.onNoSeqeunceTriggered = none;
        arena.World.Random.SetNextDraws(draw);

        logic.RequestQueueSegment(null).StartSegment();
        arena.Step();

        Assert.Equal(expected, string.Join(' ', new[] { "first", "second", "none" }.Where((_, i) => probes[i].Calls.Count > 0)));
    }

    [Fact]
    public void Vault_points_strengthen_the_current_attack_or_make_a_new_one()
    {
        using var arena = new TestArena();
        var hits = new List<(MutableAttackSelector, float)>();
        arena.Container.Resolve<AttackSequenceProcessor>().OnHit += (selector, power) => hits.Add((selector, power));
        var logic = arena.Spawn<ResponderPerformOrModifyAttackUsingVault>(4, (responder, template) =>
            (responder.PointVault, responder.Target, responder.DrainVault) = (template.Get<CVXPointVault>()!, template.Get<TargetSelector>()!, false));
        var expected = new MutableAttackSelector(TorkSequenceType.BaseBurst, arena.RightTork, arena.LeftTork);

        var attack = new MutableAttackInstance();
        logic.RequestQueueSegment(new BasicActionResponse<MutableAttackInstance>(attack)).StartSegment();
        Assert.Equal((4, 0), (attack.Attacks[expected], hits.Count));

        logic.DrainVault = true;
        logic.RequestQueueSegment(null).StartSegment();
        arena.Step();
        Assert.Equal((expected, 4), Assert.Single(hits));
        Assert.Equal(0, logic.Vault().TotalCount.Current);
    }

    [Fact]
    public void A_spawned_sequence_belongs_to_the_team_of_its_target()
    {
        using var arena = new TestArena();
        var template = new SceneObject("Logic");
        template.Add<ArenaProbe>();
        var logic = arena.Spawn<ResponderSpawnCombatSequence>(0, (responder, owner) => responder.targetSelectionOverride = owner.Get<TargetSelector>());
        logic.abilitySequenceGO = template;

        logic.RequestQueueSegment(null).StartSegment();
        arena.Step();

        Assert.Null(arena.Left.Object.GetInChildren<ArenaProbe>());
        var probe = arena.Right.Object.GetInChildren<ArenaProbe>()!;
        Assert.Equal((arena.RightTork, 1), (probe.Tork, probe.Calls.Count));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(.25f, .129f)]
    [InlineData(.5f, .05f)]
    [InlineData(.75f, .525f)]
    [InlineData(1, 1)]
    public void Announcing_an_ability_slows_time_down_to_a_twentieth_and_back_within_a_second(float seconds, float speed) =>
        Assert.Equal(speed, ResponderAnnounceAbility.SpeedAt(seconds), .001f);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_ability_announcement_waits_out_a_pause_and_ends_if_its_logic_is_destroyed(bool isDestroyed)
    {
        using var arena = new TestArena();
        var template = new SceneObject("Logic");
        template.Add<ResponderAnnounceAbility>();
        var time = arena.Container.Instantiator.Create<Kestra.Vantrel.Util.TimeDilationManager>();
        var logic = arena.Left.CombatTeam.SpawnCombatLogic(template, null, container =>
        {
            container.Bind<AbilityDescription>().ToInstance(new("Push"));
            container.Bind<Kestra.Vantrel.Util.TimeDilationManager>().ToInstance(time);
        });
        TorkNumber? shownText = null;
        arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += number => shownText = number;
        var segment = logic.Get<ResponderAnnounceAbility>()!.RequestQueueSegment(null);
        segment.StartSegment();
        Assert.Equal(("PUSH", Color.White), (shownText?.Text, shownText?.Colour));
        arena.Step(10);
        Assert.True(segment.SegmentFinished.IsPending() && time.CurrentTargetTimeScale < 1);

        var pause = time.PauseGame();
        arena.Step(60);
        Assert.True(segment.SegmentFinished.IsPending());
        pause.Finish();

        if (isDestroyed) logic.Destroy();
        arena.Step(isDestroyed ? 1 : 30);
        Assert.True(segment.SegmentFinished.IsResolved());
        Assert.Equal(1, time.CurrentTargetTimeScale);
    }
}
