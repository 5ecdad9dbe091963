/*
 * Runs fights in a TestFight and checks how long timed effects last and what they do to health,
 * energy and damage. Each test gives a buff or uses an ability, lets simulated seconds pass and
 * reads the fighter's state, so the run times matter: they are chosen to fall between two ticks or
 * just past an expiry. The state lives in the TestFight that each test creates and disposes.
 */
using Vell.Game.Battle;

namespace Vell.Tests.Battle;

public class BuffTests
{
    [Fact]
    public void A_damage_buff_hurts_once_per_second_until_it_is_cleared()
    {
        using var fight = new TestFight();
        const int DamagePerSecond = 7;
        fight.GiveBuff(Side.Right, seconds: 60, buff => buff.Add<VellBuffDamagePerSecond>(damage => damage._amount._baseValue = DamagePerSecond));
        // The first tick comes only after a full second, so nothing is lost yet.
        fight.RunSeconds(.9f);
        Assert.Equal(0, fight.Health(Side.Right).MissingValue);
        fight.RunSeconds(1.7f);
        fight.Resolve<BuffManager>().ClearAll();
        // Ticks at 1 and 2 seconds make 2 * 7 = 14. Three more seconds would add further ticks if
        // ClearAll left the buff running.
        fight.RunSeconds(3);
        // The buff was cleared after 2.6 seconds.
        Assert.Equal(2 * DamagePerSecond, fight.Health(Side.Right).MissingValue);
    }

    [Fact]
    public void A_new_buff_replaces_the_previous_one_on_the_same_fighter()
    {
        using var fight = new TestFight();
        var fighter = fight.Fighter(Side.Left);
        fight.GiveBuff(Side.Left, seconds: 60, buff => buff.Add<VellBuffReflect>());
        // This buff stays untouched to the end, which shows that a replacement concerns only the
        // fighter that receives the new buff.
        fight.GiveBuff(Side.Right, seconds: 60, buff => buff.Add<VellBuffSilence>());
        fight.RunSeconds(.1f);
        Assert.True(fighter.Reflecting.Current && fight.Fighter(Side.Right).Silence.Current);

        fight.GiveBuff(Side.Left, seconds: 1, buff => buff.Add<VellBuffCombatStatAugmentor>());
        fight.RunSeconds(.1f);
        Assert.False(fighter.Reflecting.Current);
        Assert.Single(fighter.StatAugmentations);
        // With the .1 seconds before, the new buff has run for 1.1 of its 1 second.
        fight.RunSeconds(1);
        Assert.Empty(fighter.StatAugmentations);
        Assert.True(fight.Fighter(Side.Right).Silence.Current);
    }

    [Fact]
    public void Buffs_do_not_expire_while_a_lens_overrides_their_duration()
    {
        using var fight = new TestFight();
        fight.GiveBuff(Side.Left, seconds: 1, buff => buff.Add<VellBuffReflect>());
        // Despite its name, this keeps all buffs from expiring, not only those of entrance abilities.
        var durationOverride = fight.Abilities.RequestOnTransformAbilityDurationOverride();
        // Twice the buff's duration, so only the override can keep it active.
        fight.RunSeconds(2);
        Assert.True(fight.Fighter(Side.Left).Reflecting.Current);
        durationOverride.Finish();
        // The buff's time is already over, so it ends almost at once instead of running for
        // another second.
        fight.RunSeconds(.1f);
        Assert.False(fight.Fighter(Side.Left).Reflecting.Current);
    }

    [Fact]
    public void Energy_buffs_charge_or_drain_the_players_abilities_over_time()
    {
        using var fight = new TestFight();
        var meter = fight.Abilities.AbilityMeters[0];
        fight.GiveBuff(Side.Left, seconds: 60, buff => buff.Add<VellBuffChargeEnergyOverTime>(energy => energy._amount._baseValue = 2));
        fight.RunSeconds(2.1f);
        // About 4 points have accumulated. Only whole points are added, so the last one may still be missing.
        Assert.InRange(meter.CurrentValue.Current, 3, 4);
        // This is the rate per second, not the accumulated amount.
        Assert.Equal(2, fight.Fighter(Side.Left).PassiveEnergyModification.Current);

        // Replaces the charging buff, so the rate becomes -3 rather than 2 - 3 = -1. In 2.1
        // seconds it drains about 6 points, more than the 4 at most in the meter, which must stop
        // at 0.
        fight.GiveBuff(Side.Left, seconds: 60, buff => buff.Add<VellBuffDrainEnergyOverTime>(energy => energy._amount._baseValue = 3));
        fight.RunSeconds(2.1f);
        Assert.Equal(0, meter.CurrentValue.Current);
        Assert.Equal(-3, fight.Fighter(Side.Left).PassiveEnergyModification.Current);
    }

    [Fact]
    public void An_enraged_fighter_does_more_damage_the_more_it_has_taken_up_to_a_maximum()
    {
        using var fight = new TestFight();
        // The multiplier grows evenly from 1 at no damage to 3 at 100 damage taken. After 50
        // damage it is 2, so a hit of 10 does 20.
        fight.GiveBuff(Side.Left, seconds: 60, buff => buff.Add<VellBuffEnrage>(rage =>
            (rage.maxDamageTaken, rage.minDamageMultiplier, rage.maxDamageMultiplier) = (100, 1, 3)));
        fight.RunSeconds(.1f);
        // What a hit of 10 does to the opponent after the fighter has taken 0, 50, 100 and 150 damage.
        foreach (int expectedDamage in (int[])[10, 20, 30, 30])
        {
            Assert.Equal(expectedDamage, fight.System.GetFinalDamage(Side.Right, 10));
            // The damage follows the check, so that the first round sees an unhurt fighter and the
            // last one 150 damage, beyond the maximum of 100.
            fight.System.TakeDamage(Side.Left, 50, animate: false);
        }
    }

    [Fact]
    public void A_damage_zone_hurts_the_opponent_until_it_expires()
    {
        using var fight = new TestFight();
        fight.UseAbility(Side.Left, "BrambleBed");
        fight.RunSeconds(4);
        Assert.True(fight.Health(Side.Right).MissingValue > 0);
        Assert.Equal(0, fight.Health(Side.Left).MissingValue);
        // The zone lasts 6 seconds, so it has expired after these 4.
        fight.RunSeconds(4);
        int missingHealth = fight.Health(Side.Right).MissingValue;
        // The zone is over by now, so any further loss of health would come from a zone that
        // outlived its 6 seconds.
        fight.RunSeconds(3);
        Assert.Equal(missingHealth, fight.Health(Side.Right).MissingValue);
    }

    [Fact]
    public void After_a_change_of_aliens_a_damage_zone_hurts_only_the_new_one()
    {
        // Both aliens are the same, so a hit does equal damage to either and hits[0] can serve as
        // the measure after the swap.
        using var fight = new TestFight(right: "rhamok rhamok");
        var hits = new List<float>();
        fight.UseAbility(Side.Left, "BrambleBed");
        fight.System.OnReceivedDamage += (_, amount) => hits.Add(amount);
        // Stopping right at a hit fixes the rhythm: the 2 seconds measured below then hold two
        // hits.
        fight.StepUntil(() => hits.Count == 2);
        var fighters = fight.Resolve<VellCharacterBattleManager>();
        fighters.StartRoutine(fighters.ChangeActiveForSide(Side.Right, 1, queued: false));
        int damageBefore = fight.Health(Side.Right).MissingValue;
        // The zone hurts about once per second. Both aliens share the team's health, so damage to the old one would be counted here, too.
        fight.RunSeconds(2);
        // If the zone still hurt the old alien as well, this would be 4 * hits[0].
        Assert.Equal(2 * hits[0], fight.Health(Side.Right).MissingValue - damageBefore);
    }
}
