using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;
using Vell.Game.Menu;
using Vell.Arena;

namespace Vell.Tests.Arena;

public class SegmentTests
{
    sealed class SlowLogic : Component, IActivatableCombatLogic
    {
        public Deferred Animation { get; } = new();
        public bool? Target { get; private set; }
        public IPromise? IsAnimatingOrNull => Animation;
        public void UpdateTargetActiveness(bool makeActive) => Target = makeActive;
    }

    [Fact]
    public void Logic_leaves_when_it_has_been_seen_to_leave()
    {
        using var arena = new TestArena();
        var logic = arena.Spawn<SlowLogic>(0, (_, _) => { });
        var plain = logic.Get<TargetSelector>()!;
        var segment = new OnActionChangeCombatLogicActiveness { LogicObject = logic.Object, MakeActive = false }.RequestQueueSegment(null);

        segment.StartSegment();
        Assert.Equal((false, true, false, true), (logic.Target, logic.Enabled, plain.Enabled, segment.SegmentFinished.IsPending()));

        logic.Animation.Resolve();
        Assert.True(segment.SegmentFinished.IsResolved());
        Assert.True(CombatLogicActivenessUtility.ChangeCombatLogicActiveness(logic.Object, makeActive: true).IsResolved());
        Assert.Equal((true, true), (logic.Target, plain.Enabled));
    }

    [Fact]
    public void Logic_that_sleeps_wakes_at_once()
    {
        using var arena = new TestArena();
        var logic = arena.Spawn<SlowLogic>(0, (_, own) => own.SetActive(false));

        Assert.True(CombatLogicActivenessUtility.ChangeCombatLogicActiveness(logic.Object, makeActive: false).IsResolved());
        Assert.True(CombatLogicActivenessUtility.ChangeCombatLogicActiveness(logic.Object, makeActive: true).IsResolved());
        Assert.True(logic.IsActiveAndEnabled);
    }

    [Fact]
    public void A_delay_that_was_stopped_takes_its_whole_time_again()
    {
        using var arena = new TestArena();
        var delay = new DelaySegment(arena.Left, 1, QueueSegmentInfo.Default);
        delay.StartSegment();
        arena.Step(20);
        delay.StopSegment();
        arena.Step(20);
        delay.StartSegment();
        arena.Step(20);
        Assert.True(delay.SegmentFinished.IsPending());
        arena.Step(15);
        Assert.True(delay.SegmentFinished.IsResolved());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Abilities_go_on_when_the_logic_that_they_wait_for_goes(bool isDestroyed)
    {
        using var arena = new TestArena();
        var after = arena.Spawn<ArenaProbe>(static logic => logic.Add<ResponderDelay>());
        var logic = after.Object;
        var abilities = arena.Container.Resolve<AbilityProcessor>();
        abilities.AddAbility(arena.Container.Resolve<ActionResponseSceneObjectFactory>().CreateQueueSegment(logic, null, null, concurrently: false));
        arena.Step();
        Assert.True(abilities.AbilityInUse);
        if (isDestroyed) logic.Destroy();
        else logic.SetActive(false);
        arena.Step();
        Assert.False(abilities.AbilityInUse);
        Assert.Empty(after.Calls);
    }

    [Fact]
    public void A_shield_grows_with_the_level_of_the_leader()
    {
        using var arena = new TestArena();
        var creator = arena.Spawn<ShieldDamageCreator>(0, (shield, _) =>
            (shield.baseAmount, shield.levelScaling, shield.damageType) = (10, 1, TorkSequenceType.BaseStamina));
        int level = arena.Left.CombatTeam.CurrentCombatCharacter!.Progress.Level.Current;

        creator.RequestQueueSegment(null).StartSegment();

        Assert.Equal(5 * (level + 1), arena.Left.Object.Get<DefenceSystem>()!.DefenceForDamageType(TorkSequenceType.BaseStamina));
    }

    [Theory]
    [InlineData(CombatTorkMeterType.Burst, true)]
    [InlineData((CombatTorkMeterType)99, false)]
    public void A_look_at_a_meter_leaves_it_as_it_is(CombatTorkMeterType type, bool isMeter)
    {
        using var arena = new TestArena();
        var burst = arena.Left.CombatTeam.CurrentCombatTorkInstance.Current!.GetMeter(CombatTorkMeterType.Burst);
        int before = burst.CurrentValue.Current;
        var segment = new HealDamageStatBasedSegment(type, 4, QueueSegmentInfo.Default, arena.Left);
        segment.StartSegment();
        Assert.Equal((true, before, isMeter ? (float?)before : null), (segment.SegmentFinished.IsResolved(), burst.CurrentValue.Current, segment.Value));
    }

    [Fact]
    public void A_timeline_that_cannot_play_and_sounds_that_do_not_exist_are_over_at_once()
    {
        using var arena = new TestArena();
        var template = new SceneObject("Timeline");
        template.Add<TimelineDirector>();
        IQueueSegment[] segments =
        [
            arena.Container.Instantiator.Create<PlayableSegment.Factory>().CreatePlayableSegment(template, QueueSegmentInfo.Default),
            arena.Spawn<PlayAudioSegmentCreator>(0, (_, _) => { }).RequestQueueSegment(null),
        ];
        foreach (var segment in segments) segment.StartSegment();
        Assert.All(segments, segment => Assert.True(segment.SegmentFinished.IsResolved()));
    }

    [Fact]
    public void An_effect_takes_until_it_has_faded()
    {
        using var arena = new TestArena();
        var effect = arena.World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/CoinBurst");
        var segment = new ParticleEffectSegment(QueueSegmentInfo.Default, new(effect, null), arena.Container.Instantiator.Create<ParticleEffectLibrary>());
        segment.StartSegment();
        arena.Step();
        Assert.True(segment.SegmentFinished.IsPending());
        arena.Step(300);
        Assert.True(segment.SegmentFinished.IsResolved());
    }
}
