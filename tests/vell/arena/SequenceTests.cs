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
    public void Chance_picks_a_sequence_or_none(float first, float second, float draw, string expected)
    {
        using var arena = new TestArena();
        var none = arena.Spawn<BaseDispatcher>(0, (_, own) => own.Add<ArenaProbe>());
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
    public void An_attack_under_way_grows_by_the_points_and_otherwise_they_make_one()
    {
        using var arena = new TestArena();
        var hits = new List<(MutableAttackSelector, float)>();
        arena.Container.Resolve<AttackSequenceProcessor>().OnHit += (selector, power) => hits.Add((selector, power));
        var logic = arena.Spawn<ResponderPerformOrModifyAttackUsingVault>(4, (responder, own) =>
            (responder.PointVault, responder.Target, responder.DrainVault) = (own.Get<CVXPointVault>()!, own.Get<TargetSelector>()!, false));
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
    public void Each_target_gets_logic_of_its_own_team()
    {
        using var arena = new TestArena();
        var template = new SceneObject("Logic");
        template.Add<ArenaProbe>();
        var logic = arena.Spawn<ResponderSpawnCombatSequence>(0, (responder, own) => responder.targetSelectionOverride = own.Get<TargetSelector>());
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
    public void Time_almost_stands_still_for_a_moment(float seconds, float speed) =>
        Assert.Equal(speed, ResponderAnnounceAbility.SpeedAt(seconds), .001f);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_announcement_waits_out_a_pause_and_ends_also_when_its_logic_goes(bool goes)
    {
        using var arena = new TestArena();
        var template = new SceneObject("Logic");
        template.Add<ResponderAnnounceAbility>();
        var time = arena.Container.Instantiator.Create<Kestra.Vantrel.Util.TimeDilationManager>();
        var logic = arena.Left.CombatTeam.SpawnCombatLogic(template, null, own =>
        {
            own.Bind<AbilityDescription>().ToInstance(new("Push"));
            own.Bind<Kestra.Vantrel.Util.TimeDilationManager>().ToInstance(time);
        });
        TorkNumber? word = null;
        arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += shown => word = shown;
        var segment = logic.Get<ResponderAnnounceAbility>()!.RequestQueueSegment(null);
        segment.StartSegment();
        Assert.Equal(("PUSH", Color.White), (word?.Text, word?.Colour));
        arena.Step(10);
        Assert.True(segment.SegmentFinished.IsPending() && time.CurrentTargetTimeScale < 1);

        var pause = time.PauseGame();
        arena.Step(60);
        Assert.True(segment.SegmentFinished.IsPending());
        pause.Finish();

        if (goes) logic.Destroy();
        arena.Step(goes ? 1 : 30);
        Assert.True(segment.SegmentFinished.IsResolved());
        Assert.Equal(1, time.CurrentTargetTimeScale);
    }
}
