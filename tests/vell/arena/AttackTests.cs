/*
 * Follows attacks from the queue to the damage they do. Tiles are queued as attacks, sorted by
 * type and shown as icons or a counter; a processor then merges a chunk of them into one attack
 * instance, lets it be dodged, runs the matching logic and applies what the defence leaves over.
 * The queue and the defence are tested alone as well as inside an arena, where probes record which
 * logic ran.
 */
using Vell.Arena;
using Vell.Game.Menu;

namespace Vell.Tests.Arena;

/// <summary>Strength tiles make attacks of the type BaseBurst, smart tiles BaseStamina, and speed tiles TorkBalanced.</summary>
public class AttackTests
{
    [Fact]
    public void Queued_attacks_are_sorted_in_the_configured_order_with_one_icon_per_three_tiles()
    {
        using var test = new TestWorld();
        var attackQueue = new AttackRhythmSystem(new(new() { TorkSequenceOrder = [TorkSequenceType.TorkAttack, TorkSequenceType.BaseBurst] }));
        Assert.False(attackQueue.PeekAttack(out _));
        // Types without a place in the order come last, and no attack is queued for the type None.
        foreach (var (type, tiles) in ((TorkSequenceType, int)[])[(TorkSequenceType.BaseStability, 3), (TorkSequenceType.BaseBurst, 3),
            (TorkSequenceType.TorkAttack, 6), (TorkSequenceType.None, 9), (TorkSequenceType.BaseBurst, 4)])
            attackQueue.AddAttack(type, tiles, extraInfo: null);

        var icons = attackQueue.GetQueueVisualizer().ToList();
        // Each attack is cut into icons by itself: 6 tiles give two full icons, and 4 give a full
        // one and a third. The BaseBurst attacks of 3 and 4 tiles therefore show 1.00, 1.00 and
        // 0.33, not the 7 tiles together.
        Assert.Equal("TorkAttack 1.00, TorkAttack 1.00, BaseBurst 1.00, BaseBurst 1.00, BaseBurst 0.33, BaseStability 1.00", string.Join(", ",
            icons.Select(icon => FormattableString.Invariant($"{icon.QueueSegmentVisual.SequenceType} {icon.FillPercent:0.00}"))));
        // Reading the queue again must give the same identities, so that an icon can be recognised
        // from one reading to the next.
        Assert.Equal(icons.Select(icon => icon.Guid), attackQueue.GetQueueVisualizer().Select(icon => icon.Guid));
        Assert.Equal(4, attackQueue.AttacksInQueue.Current);
        Assert.Equal(2, attackQueue.GetNumberOfAttacks(TorkSequenceType.BaseBurst));
        Assert.Equal(3 + 4, attackQueue.GetAmountOfDamage(TorkSequenceType.BaseBurst));
        // Dequeuing empties the queue, so this check comes last. The two BaseBurst attacks, of 3
        // and 4 tiles, keep the order in which they were added.
        Assert.Equal([6, 3, 4, 3], Enumerable.Range(0, 4).Select(_ => attackQueue.DequeueAttack().tiles));
    }

    [Theory]
    // An attack that comes from no tile can't be dodged.
    [InlineData(false, 1, true)]
    [InlineData(true, 1, false)]
    [InlineData(true, 0, true)]
    public void An_attack_runs_only_the_logic_whose_filter_matches_and_none_if_it_is_dodged(bool fromTile, float dodgeChance, bool isHit)
    {
        using var arena = new TestArena();
        var (attacker, target) = (arena.RightTork, arena.LeftTork);
        var (matchingLogic, otherLogic) = (SpawnModification(arena), SpawnModification(arena));
        // The two logics differ only in this filter, so a call of the other one would mean that
        // the filter was ignored.
        otherLogic.Filter.Target = AttackFilter.TorkFilter.OtherTork;
        target.StatBag.DodgeChance.RequestModifier(dodgeChance);
        TorkNumber? shownText = null;
        // The handler has to be in place before the attack starts, or the text of a dodge would be
        // missed.
        target.LiveInstance.Current!.TorkNumberDisplay.OnShow += number => shownText = number;
        var processor = arena.Container.Resolve<AttackSequenceProcessor>();
        var tile = fromTile ? new Game.Board.MatchTile() : null;

        // Only the first entry can carry a tile, yet with a dodge chance of 1 the whole chunk
        // misses. One entry with a tile is enough to make all of it dodgeable.
        var attack = processor.StartRoutine(processor.ProcessAttackChunk(
            [new(TorkSequenceType.BaseBurst, tiles: 3, tile), new(TorkSequenceType.BaseBurst, tiles: 4, extraInfo: null)], attacker, target));
        arena.Step(10);

        Assert.True(attack.IsDone);
        Assert.Equal(isHit ? null : "Missed!", shownText?.Text);
        Assert.Equal(isHit ? null : Color.White, shownText?.Colour);
        Assert.Empty(otherLogic.Get<ArenaProbe>()!.Calls);
        var calls = matchingLogic.Get<ArenaProbe>()!.Calls;
        if (!isHit)
        {
            Assert.Empty(calls);
            return;
        }
        Assert.True(Assert.Single(calls)!.TryResolve<MutableAttackInstance>(out var attackInstance));
        // Entries of the same type, target and attacker are added up, so the logic runs once with
        // a power of 7 instead of twice with 3 and 4.
        Assert.Equal(new(new(TorkSequenceType.BaseBurst, target, attacker), 3 + 4), Assert.Single(attackInstance.Attacks));
    }

    [Fact]
    public void Attack_logic_no_longer_runs_once_the_bout_is_being_scored()
    {
        using var arena = new TestArena();
        var logic = SpawnModification(arena);
        var turns = arena.System.CombatTurnManager;
        // The phase is set before the attack is performed. The promise still resolves at once, so
        // a caller waiting for it isn't held up by the skipped logic.
        turns.encounterInfo.UpdateValue(new() { BoutInfo = new() { BoutPhase = TorkCombatBoutPhase.Score } });
        var attack = new MutableAttackInstance();
        attack.AddPower(TorkSequenceType.BaseBurst, target: arena.LeftTork, attacker: arena.RightTork, power: 3);

        Assert.True(arena.Container.Resolve<AttackSequenceProcessor>().PerformAttack(attack, withDamageScaling: false).IsResolved());
        Assert.Empty(logic.Get<ArenaProbe>()!.Calls);
    }

    [Fact]
    public void The_attack_counter_grows_with_the_queued_attacks_and_is_empty_without_any()
    {
        using var arena = new TestArena();
        var template = new SceneObject("Counter", isRect: true);
        template.Add<ChargeUp>(counter => (counter.text, counter.icon, counter.bounceAnimator, counter.growthTransform) =
            (template.Add<Label>(), template.CreateChild("Icon").Add<Image>(), template.Add<Animator>(), template.Transform));
        var tiles = arena.Container.Instantiator.Create<DamageTileMap>();
        // The counter reads its team and the tile map from its own container, so both are bound
        // before it is created.
        var counter = arena.Left.CombatTeam.SpawnCombatLogic(template, visuals: null, container =>
        {
            container.Bind<TeamFacade>().ToInstance(arena.Left);
            container.Bind<DamageTileMap>().ToInstance(tiles);
        }).Get<ChargeUp>()!;

        var attackQueue = arena.Left.RhythmSystemInfo;
        // The colour depends on the tiles of all queued attacks together: 9 are still white, and
        // the single tile added next makes 10.
        attackQueue.AddAttack(TorkSequenceType.TorkBalanced, tiles: 9, extraInfo: null);
        Assert.Equal("kit/tiles/base_speed", counter.icon.Sprite!.Name);
        Assert.Equal(Color.White, counter.text.Color);
        // From ten tiles on, another colour shows that further ones add less power.
        attackQueue.AddAttack(TorkSequenceType.TorkBalanced, tiles: 1, extraInfo: null);
        Assert.NotEqual(Color.White, counter.text.Color);
        // Without this, the two attacks above would count towards the number and size checked
        // below.
        attackQueue.ClearAllAttacks();

        // The counter grows by a tenth with each attack, up to 2.5 times its size.
        for (int i = 0; i < 7; i++) attackQueue.AddAttack(TorkSequenceType.BaseBurst, tiles: 3, extraInfo: null);
        // Seven attacks give 1 + 7 × 0.1 = 1.7. The number counts attacks, not their 21 tiles.
        Assert.Equal(("x7", 1.7f), (counter.text.Text, counter.Transform.LocalScale.X));
        for (int i = 0; i < 13; i++) attackQueue.AddAttack(TorkSequenceType.BaseBurst, tiles: 3, extraInfo: null);
        // Twenty attacks would give a scale of 3, which is held at 2.5, while the number goes on
        // counting.
        Assert.Equal(("x20", 2.5f), (counter.text.Text, counter.Transform.LocalScale.X));
        attackQueue.ClearAllAttacks();
        Assert.Equal(("", 1), (counter.text.Text, counter.Transform.LocalScale.X));
    }

    /// <summary>The power of more than ten tiles is 10 + ln(tiles - 9). The scale is this power for each tile.</summary>
    [Theory]
    [InlineData(10, 1)]
    [InlineData(11, .9721f)]
    [InlineData(50, .27427f)]
    public void The_damage_of_an_attack_is_scaled_down_beyond_ten_tiles(int tiles, float expectedScale) =>
        Assert.Equal(expectedScale, AttackSequenceProcessor.ComputeDamageScale(tiles), 1e-4f);

    [Fact]
    public void Half_of_the_saved_defence_protects_and_an_attack_reduced_to_zero_is_removed()
    {
        var bank = new DefenceSystem();
        // Half of 5, rounded up.
        bank.AddToBank(TorkSequenceType.TorkAttack, 5);
        Assert.Equal(3, bank.DefenceForDamageType(TorkSequenceType.TorkAttack));
        // Removing more than the 5 that were saved leaves zero, not a negative defence.
        bank.RemoveFromBank(TorkSequenceType.TorkAttack, 10);
        Assert.Equal(0, bank.DefenceForDamageType(TorkSequenceType.TorkAttack));

        var (firstAlien, secondAlien) = (new CombatTorkInstance(), new CombatTorkInstance());
        var attack = new MutableAttackInstance();
        attack.AddPower(TorkSequenceType.BaseBurst, target: firstAlien, attacker: secondAlien, power: 2);
        attack.AddPower(TorkSequenceType.BaseBurst, target: secondAlien, attacker: firstAlien, power: 2);
        // Power is kept separately for each pair of target and attacker. The first pair keeps 2 -
        // 1 = 1; the second drops to 0 and disappears, which leaves a single entry.
        attack.RemovePower(TorkSequenceType.BaseBurst, firstAlien, secondAlien, 1);
        attack.RemovePower(TorkSequenceType.BaseBurst, secondAlien, firstAlien, 2);
        Assert.Equal(1, Assert.Single(attack.Attacks).Value);
    }

    [Fact]
    public void A_shield_blocks_an_attack_of_its_type_and_is_used_up()
    {
        using var arena = new TestArena();
        // Half of this protects, so the shield holds off a power of 10.
        arena.Left.Object.Get<DefenceSystem>()!.AddToBank(TorkSequenceType.BaseBurst, 20);
        var processor = arena.Container.Resolve<AttackSequenceProcessor>();
        // This is the live value of the meter, a fraction that starts at 1, so reading it after
        // each attack shows the damage done so far.
        var health = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst).PercentageValue;

        // The first attack of 8 stays below the 10 that the shield holds off. The second is
        // identical, so it can only do damage because the first used up part of the shield.
        Attack();
        Assert.Equal(1, health.Current);
        Attack();
        Assert.True(health.Current < 1);

        void Attack()
        {
            var attack = new MutableAttackInstance();
            attack.AddPower(TorkSequenceType.BaseBurst, target: arena.LeftTork, attacker: arena.RightTork, power: 8);
            processor.PerformAttack(attack, withDamageScaling: false);
        }
    }

    /// <summary>Spawns logic of the left team that runs with each attack. A probe on the same object records its calls.</summary>
    static SequencerAttackModification SpawnModification(TestArena arena)
    {
        var logic = arena.Spawn<SequencerAttackModification>(logic =>
        {
            logic.Add<ArenaProbe>();
            logic.Add<AttackFilter>();
        });
        // The filter is taken from the spawned object itself, so a test can change it for one
        // logic without affecting another.
        logic.Filter = logic.Get<AttackFilter>()!;
        return logic;
    }
}
