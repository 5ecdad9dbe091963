/*
 * Checks when the segments of a presentation queue count as finished: at once, after an animation,
 * after a number of frames, or when an effect has faded. Each test builds its own TestArena,
 * creates a segment directly or through RequestQueueSegment, calls StartSegment and reads the
 * promise SegmentFinished. Where time matters, the test moves it on with arena.Step, so an
 * assertion without a step before it demands a result within the call itself. SlowLogic stands for
 * logic with an animation of its own, which ends only when the test resolves it.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;
using Vell.Game.Menu;
using Vell.Arena;

namespace Vell.Tests.Arena;

/// <summary>Segments are the steps of the game's presentation, such as a delay or an effect. A queue plays one after the other.</summary>
public class SegmentTests
{
    /// <summary>Logic whose deactivation lasts until the test ends its animation.</summary>
    sealed class SlowLogic : Component, IActivatableCombatLogic
    {
        /// <summary>
        /// Starts out pending and is resolved by the test alone, so a deactivation can be observed
        /// halfway through.
        /// </summary>
        public Deferred Animation { get; } = new();

        /// <summary>Null if nothing was requested yet.</summary>
        public bool? IsRequestedActive { get; private set; }
        /// <summary>
        /// Returned whether or not a request was made, so whoever changes the activeness has to
        /// decide when to wait for it. Deactivating waits, activating doesn't.
        /// </summary>
        public IPromise? IsAnimatingOrNull => Animation;
        /// <summary>
        /// Only records the request and leaves Enabled alone. Any change of Enabled that a test
        /// sees therefore comes from the code that made the request.
        /// </summary>
        public void UpdateTargetActiveness(bool makeActive) => IsRequestedActive = makeActive;
    }

    [Fact]
    public void Deactivated_logic_stays_enabled_until_its_animation_is_over()
    {
        using var arena = new TestArena();
        var logic = arena.Spawn<SlowLogic>(pointsInVault: 0);
        var targetSelector = logic.Get<TargetSelector>()!;
        var segment = new OnActionChangeCombatLogicActiveness { LogicObject = logic.Object, MakeActive = false }.RequestQueueSegment(extras: null);

        segment.StartSegment();
        // Fails for null as well, so this also proves that the request has reached the logic.
        Assert.False(logic.IsRequestedActive);
        Assert.True(logic.Enabled);
        // Other components have no animation and are disabled at once.
        Assert.False(targetSelector.Enabled);
        // The logic's animation is the one thing still open, and the segment has to wait for it.
        Assert.True(segment.SegmentFinished.IsPending());

        // No step follows, so the end of the animation must finish the segment directly and not in
        // a later frame.
        logic.Animation.Resolve();
        Assert.True(segment.SegmentFinished.IsResolved());
        // The animation is already resolved here, so this shows only that the logic can be
        // switched on again. That activation ignores a pending animation is checked in the next
        // test.
        Assert.True(CombatLogicActivenessUtility.ChangeCombatLogicActiveness(logic.Object, makeActive: true).IsResolved());
        Assert.True(logic.IsRequestedActive);
        Assert.True(targetSelector.Enabled);
    }

    [Fact]
    public void Inactive_logic_is_activated_without_waiting_for_an_animation()
    {
        using var arena = new TestArena();
        // The template is made inactive before the logic is spawned from it, so the logic has
        // never been active. Its animation stays pending for the whole test.
        var logic = arena.Spawn<SlowLogic>(pointsInVault: 0, (_, template) => template.SetActive(false));

        // Nothing has to be switched off, so the promise is resolved although the animation is
        // still pending.
        Assert.True(CombatLogicActivenessUtility.ChangeCombatLogicActiveness(logic.Object, makeActive: false).IsResolved());
        Assert.True(CombatLogicActivenessUtility.ChangeCombatLogicActiveness(logic.Object, makeActive: true).IsResolved());
        Assert.True(logic.IsActiveAndEnabled);
    }

    [Fact]
    public void A_delay_that_was_stopped_starts_again_from_zero()
    {
        using var arena = new TestArena();
        // One second, which has 30 frames.
        var delay = new DelaySegment(arena.Left, 1, QueueSegmentInfo.Default);
        // The three runs of 20 frames tell a restart from a pause. If the first run still counted,
        // or if the delay went on while stopped, at least 40 frames would have passed at the next
        // check, more than the 30 it needs.
        delay.StartSegment();
        arena.Step(20);
        delay.StopSegment();
        arena.Step(20);
        delay.StartSegment();
        arena.Step(20);
        Assert.True(delay.SegmentFinished.IsPending());
        // Makes 35 frames since the restart, just past the 30 of the delay.
        arena.Step(15);
        Assert.True(delay.SegmentFinished.IsResolved());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_ability_ends_when_the_logic_that_it_waits_for_is_disabled_or_destroyed(bool isDestroyed)
    {
        using var arena = new TestArena();
        // The probe comes after a delay, so it is called only if the ability goes on.
        var probe = arena.Spawn<ArenaProbe>(static logic => logic.Add<ResponderDelay>());
        var logic = probe.Object;
        var abilities = arena.Container.Resolve<AbilityProcessor>();
        // The processor runs the logic's responders as one ability. ResponderDelay keeps it busy,
        // which leaves time to remove the logic while the ability is in use.
        abilities.AddAbility(arena.Container.Resolve<ActionResponseSceneObjectFactory>().CreateQueueSegment(logic, responderExtras: null, queueSegmentExtras: null, concurrently: false));
        arena.Step();
        Assert.True(abilities.AbilityInUse);
        if (isDestroyed) logic.Destroy();
        else logic.SetActive(false);
        // One frame is enough for the processor to notice. Otherwise the ability would stay in use
        // with nothing left that could end it.
        arena.Step();
        Assert.False(abilities.AbilityInUse);
        // The ability was dropped at the delay and didn't skip ahead to the probe.
        Assert.Empty(probe.Calls);
    }

    [Fact]
    public void A_shield_grows_with_the_level_of_the_leader()
    {
        using var arena = new TestArena();
        const int BaseAmount = 10;
        var creator = arena.Spawn<ShieldDamageCreator>(pointsInVault: 0, (shield, _) =>
            (shield.baseAmount, shield.levelScaling, shield.damageType) = (BaseAmount, 1, TorkSequenceType.BaseStamina));
        // Read from the arena's own leader, so the expected value follows whatever level that
        // leader has. At level 3 the shield is 10 * (1 + 3) = 40, and 20 of it protects. The
        // product is even at each level because the base amount is, so the integer division loses
        // nothing.
        int level = arena.Left.CombatTeam.CurrentCombatCharacter!.Progress.Level.Current;

        creator.RequestQueueSegment(extras: null).StartSegment();

        // The base amount and as much for each level. Half of a shield protects.
        Assert.Equal(BaseAmount * (1 + level) / 2, arena.Left.Object.Get<DefenceSystem>()!.DefenceForDamageType(TorkSequenceType.BaseStamina));
    }

    /// <summary>
    /// The value 99 is cast from a number that the test expects to match no meter. The segment must
    /// still finish in that case, or the queue behind it would wait for good.
    /// </summary>
    [Theory]
    [InlineData(CombatTorkMeterType.Burst, true)]
    [InlineData((CombatTorkMeterType)99, false)]
    public void A_stat_based_segment_only_reads_its_meter_and_returns_null_for_an_unknown_one(CombatTorkMeterType type, bool isMeter)
    {
        using var arena = new TestArena();
        var health = arena.Left.CombatTeam.CurrentCombatTorkInstance.Current!.GetMeter(CombatTorkMeterType.Burst);
        // Taken before the segment starts, because the same meter is read again afterwards to show
        // that nothing was healed or damaged.
        int healthBefore = health.CurrentValue.Current;
        // The match amount appears only in the segment's name.
        var segment = new HealDamageStatBasedSegment(type, matchAmount: 4, QueueSegmentInfo.Default, arena.Left);
        segment.StartSegment();
        Assert.True(segment.SegmentFinished.IsResolved());
        Assert.Equal(healthBefore, health.CurrentValue.Current);
        // The cast gives both branches the type float?, so that the integer health can be compared
        // with the segment's value and null stays possible.
        Assert.Equal(isMeter ? (float?)healthBefore : null, segment.Value);
    }

    [Fact]
    public void Segments_for_a_timeline_without_an_asset_or_for_a_missing_sound_finish_at_once()
    {
        using var arena = new TestArena();
        var template = new SceneObject("Timeline");
        // The director gets no timeline to play, and the audio creator below gets no sound.
        template.Add<TimelineDirector>();
        IQueueSegment[] segments =
        [
            arena.Container.Instantiator.Create<PlayableSegment.Factory>().CreatePlayableSegment(template, QueueSegmentInfo.Default),
            arena.Spawn<PlayAudioSegmentCreator>(pointsInVault: 0).RequestQueueSegment(extras: null),
        ];
        // There is no step between the start and the check, so each segment has to finish within
        // StartSegment. A segment that waited for something missing would hold up its queue.
        foreach (var segment in segments) segment.StartSegment();
        Assert.All(segments, segment => Assert.True(segment.SegmentFinished.IsResolved()));
    }

    [Fact]
    public void A_particle_segment_finishes_once_its_effect_has_faded()
    {
        using var arena = new TestArena();
        var effect = arena.World.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/CoinBurst");
        var segment = new ParticleEffectSegment(QueueSegmentInfo.Default, new(effect, Parent: null), arena.Container.Instantiator.Create<ParticleEffectLibrary>());
        segment.StartSegment();
        arena.Step();
        Assert.True(segment.SegmentFinished.IsPending());
        // Ten seconds at 30 frames each. This is an upper limit for the fading and not the exact
        // length of the effect.
        arena.Step(300);
        Assert.True(segment.SegmentFinished.IsResolved());
    }
}
