using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class BuffTests
{
    [Fact]
    public void A_damage_buff_hurts_once_per_second_until_it_is_cleared()
    {
        using var fight = new TestFight();
        fight.GiveBuff(Side.Right, 60, buff => buff.Add<VellBuffDamagePerSecond>(damage => damage._amount._baseValue = 7));
        fight.Seconds(.9f);
        Assert.Equal(0, fight.Health(Side.Right).MissingValue);
        fight.Seconds(1.7f);
        fight.Resolve<BuffManager>().ClearAll();
        fight.Seconds(3);
        Assert.Equal(14, fight.Health(Side.Right).MissingValue);
    }

    [Fact]
    public void A_new_buff_replaces_the_previous_one_on_the_same_fighter()
    {
        using var fight = new TestFight();
        var fighter = fight.Fighter(Side.Left);
        fight.GiveBuff(Side.Left, 60, buff => buff.Add<VellBuffReflect>());
        fight.GiveBuff(Side.Right, 60, buff => buff.Add<VellBuffSilence>());
        fight.Seconds(.1f);
        Assert.True(fighter.Reflecting.Current && fight.Fighter(Side.Right).Silence.Current);

        fight.GiveBuff(Side.Left, 1, buff => buff.Add<VellBuffCombatStatAugmentor>());
        fight.Seconds(.1f);
        Assert.False(fighter.Reflecting.Current);
        Assert.Single(fighter.StatAugmentations);
        fight.Seconds(1);
        Assert.Empty(fighter.StatAugmentations);
        Assert.True(fight.Fighter(Side.Right).Silence.Current);
    }

    [Fact]
    public void Buffs_do_not_expire_while_a_lens_overrides_their_duration()
    {
        using var fight = new TestFight();
        fight.GiveBuff(Side.Left, 1, buff => buff.Add<VellBuffReflect>());
        var hold = fight.Abilities.RequestOnTransformAbilityDurationOverride();
        fight.Seconds(2);
        Assert.True(fight.Fighter(Side.Left).Reflecting.Current);
        hold.Finish();
        fight.Seconds(.1f);
        Assert.False(fight.Fighter(Side.Left).Reflecting.Current);
    }

    [Fact]
    public void Energy_buffs_charge_or_drain_the_players_abilities_over_time()
    {
        using var fight = new TestFight();
        var meter = fight.Abilities.AbilityMeters[0];
        fight.GiveBuff(Side.Left, 60, buff => buff.Add<VellBuffChargeEnergyOverTime>(energy => energy._amount._baseValue = 2));
        fight.Seconds(2.1f);
        Assert.InRange(meter.CurrentValue.Current, 3, 4);
        Assert.Equal(2, fight.Fighter(Side.Left).PassiveEnergyModification.Current);

        fight.GiveBuff(Side.Left, 60, buff => buff.Add<VellBuffDrainEnergyOverTime>(energy => energy._amount._baseValue = 3));
        fight.Seconds(2.1f);
        Assert.Equal(0, meter.CurrentValue.Current);
        Assert.Equal(-3, fight.Fighter(Side.Left).PassiveEnergyModification.Current);
    }

    [Fact]
    public void An_enraged_fighter_does_more_damage_the_more_it_has_taken_up_to_a_maximum()
    {
        using var fight = new TestFight();
        fight.GiveBuff(Side.Left, 60, buff => buff.Add<VellBuffEnrage>(rage =>
            (rage.maxDamageTaken, rage.minDamageMultiplier, rage.maxDamageMultiplier) = (100, 1, 3)));
        fight.Seconds(.1f);
        foreach (int expected in (int[])[10, 20, 30, 30])
        {
            Assert.Equal(expected, fight.System.GetFinalDamage(Side.Right, 10));
            fight.System.TakeDamage(Side.Left, 50, animate: false);
        }
    }

    [Fact]
    public void A_damage_zone_hurts_the_opponent_until_it_expires()
    {
        using var fight = new TestFight();
        fight.Use(Side.Left, "BrambleBed");
        fight.Seconds(4);
        int missing = fight.Health(Side.Right).MissingValue;
        Assert.Equal((true, 0), (missing > 0, fight.Health(Side.Left).MissingValue));
        fight.Seconds(4);
        missing = fight.Health(Side.Right).MissingValue;
        fight.Seconds(3);
        Assert.Equal(missing, fight.Health(Side.Right).MissingValue);
    }

    [Fact]
    public void After_a_change_of_aliens_a_damage_zone_hurts_only_the_new_one()
    {
        using var fight = new TestFight(right: "rhamok rhamok");
        var hits = new List<float>();
        fight.Use(Side.Left, "BrambleBed");
        fight.System.OnReceivedDamage += (_, amount) => hits.Add(amount);
        fight.StepUntil(() => hits.Count == 2);
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Right, 1, queued: false));
        int damageBefore = fight.Health(Side.Right).MissingValue;
        fight.Seconds(2);
        Assert.Equal(2 * hits[0], fight.Health(Side.Right).MissingValue - damageBefore);
    }
}
