using Vell.Arena;

namespace Vell.Tests.Arena;

public class CombatantTests
{
    [Fact]
    public void An_alien_is_pushed_neither_beyond_the_smallest_distance_limit_nor_past_the_centre()
    {
        using var arena = new TestArena();
        var tork = arena.LeftTork;
        tork.MoveTorkTo(3);
        tork.RequestMaximumDistanceFromCentre(5);
        var nearestLimit = tork.RequestMaximumDistanceFromCentre(4);

        tork.ShiftTork(1);
        tork.ShiftTork(1);
        Assert.Equal(4, tork.DistanceFromCenter.Current);
        nearestLimit.Finish();
        tork.ShiftTork(2);
        Assert.Equal(4, tork.DistanceFromCenter.Current);
        tork.ShiftTork(1);
        Assert.Equal(5, tork.DistanceFromCenter.Current);
        tork.ShiftTork(-9);
        Assert.Equal(0, tork.DistanceFromCenter.Current);
    }

    [Theory]
    [InlineData(HealthEffectType.Damage, 3.9f, 1, 1, -3, "-3 DamageOther")]
    [InlineData(HealthEffectType.Damage, 3.9f, 2, .5f, -3, "-3 DamageOther")]
    [InlineData(HealthEffectType.Damage, 3.9f, 2, 1, -7, "-7 DamageOther")]
    [InlineData(HealthEffectType.Damage, -2, 1, 1, 0, "0 DamageOther")]
    [InlineData(HealthEffectType.Heal, 3.9f, 2, 2, 3, "3 HealOther")]
    public void Damage_is_multiplied_by_the_distortions_of_both_aliens_and_rounded_towards_zero(
        HealthEffectType type, float amount, float dealtFactor, float receivedFactor, int expectedChange, string expectedNumber)
    {
        using var arena = new TestArena();
        var (attacker, target) = (arena.LeftTork, arena.RightTork);
        // Stats of a team also apply to its aliens.
        arena.Left.CombatTeam.StatBag.DamageDealtDistortion[CombatTorkMeterType.Burst].RequestModifier(dealtFactor);
        target.StatBag.DamageReceivedDistortion[CombatTorkMeterType.Burst].RequestModifier(receivedFactor);
        var burst = target.GetMeter(CombatTorkMeterType.Burst);
        burst.SetValue(50);
        string? number = null;
        attacker.LiveInstance.Current!.TorkNumberDisplay.OnShow += torkNumber => number = $"{torkNumber.Text} {torkNumber.HealthNumberType}";

        attacker.ModifyMeterWithDistortion(target, CombatTorkMeterType.Burst, amount, type, showNumbers: true);

        Assert.Equal((50 + expectedChange, expectedNumber), (burst.CurrentValue.Current, number));
    }

    [Fact]
    public void Stamina_drops_only_by_whole_charges_and_regained_charges_count_once_they_are_resolved()
    {
        using var arena = new TestArena();
        var tork = arena.LeftTork;
        var stamina = tork.GetMeter(CombatTorkMeterType.Stamina);
        Assert.Equal((CombatTorkInstance.FullStamina, 300), (tork.StaminaCount, stamina.CurrentValue.Current));

        stamina.RemoveValue(50);
        Assert.Equal(300, stamina.CurrentValue.Current);
        tork.DecreaseTurnCounter();
        tork.DecreaseTurnCounter();
        stamina.AddValue(160);
        Assert.Equal((1, 260), (tork.StaminaCount, stamina.CurrentValue.Current));

        Assert.True(tork.ResolveStaminaCharge());
        Assert.Equal(2, tork.StaminaCount);
        Assert.False(tork.ResolveStaminaCharge());
        while (!tork.CheckTorkOutOfStamina) tork.DecreaseTurnCounter();
        Assert.Equal(4, tork.TotalStaminaPointsRemoved);
    }

    [Fact]
    public void Resetting_an_alien_for_the_next_bout_refills_its_burst_meter()
    {
        using var arena = new TestArena();
        var burst = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst);
        burst.SetValue(0);
        arena.LeftTork.ResetTork();
        Assert.Equal(burst.WholeValue, burst.CurrentValue.Current);
    }

    [Fact]
    public void A_leader_does_not_fall_below_the_highest_requested_minimum_health()
    {
        using var arena = new TestArena();
        var leader = arena.Left.CombatTeam.CurrentCombatCharacter!;
        leader.DamageCharacter(60);
        var lenses = new[] { leader.RequestLowestHealthLens(10), leader.RequestLowestHealthLens(30) };
        leader.DamageCharacter(50);
        Assert.Equal(30, leader.CurrentHealth.Current);
        lenses[1].Finish();
        leader.DamageCharacter(50);
        Assert.Equal(10, leader.CurrentHealth.Current);
        lenses[0].Finish();
        leader.DamageCharacter(50);
        Assert.True(leader.IsCharacterDead);
        leader.HealCharacter(500);
        Assert.Equal(leader.MaxHealth, leader.CurrentHealth.Current);
    }

    [Fact]
    public void A_leader_has_all_universal_abilities_three_boosts_and_the_default_AI_profile()
    {
        using var arena = new TestArena();
        var leader = arena.Left.CombatTeam.CurrentCombatCharacter!;
        var constants = arena.Container.Resolve<GameConstantsScriptable>();
        Assert.Equal(constants.CombatConstantsScriptable.UniversalAbilities.Count + 3, leader.launchOptions.Count);
        Assert.Same(constants.DefaultAIProfile, leader.AiProfile);
    }
}
