using Vell.Arena;

namespace Vell.Tests.Arena;

public class CombatantTests
{
    [Fact]
    public void An_alien_is_pushed_up_to_the_nearest_limit_and_no_step_further()
    {
        using var arena = new TestArena();
        var tork = arena.LeftTork;
        tork.MoveTorkTo(3);
        tork.RequestMaximumDistanceFromCentre(5);
        var nearest = tork.RequestMaximumDistanceFromCentre(4);

        tork.ShiftTork(1);
        tork.ShiftTork(1);
        Assert.Equal(4, tork.DistanceFromCenter.Current);
        nearest.Finish();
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
    public void Distortions_multiply_and_changes_are_rounded_towards_nothing(
        HealthEffectType type, float amount, float dealt, float received, int change, string shown)
    {
        using var arena = new TestArena();
        var (attacker, target) = (arena.LeftTork, arena.RightTork);
        // Stats of the team count for its aliens.
        arena.Left.CombatTeam.StatBag.DamageDealtDistortion[CombatTorkMeterType.Burst].RequestModifier(dealt);
        target.StatBag.DamageReceivedDistortion[CombatTorkMeterType.Burst].RequestModifier(received);
        var burst = target.GetMeter(CombatTorkMeterType.Burst);
        burst.SetValue(50);
        string? number = null;
        attacker.LiveInstance.Current!.TorkNumberDisplay.OnShow += show => number = $"{show.Text} {show.HealthNumberType}";

        attacker.ModifyMeterWithDistortion(target, CombatTorkMeterType.Burst, amount, type, showNumbers: true);

        Assert.Equal((50 + change, shown), (burst.CurrentValue.Current, number));
    }

    [Fact]
    public void Stamina_is_lost_by_whole_charges_and_counted_anew_on_request()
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
    public void A_burst_alien_is_whole_again_in_the_next_bout()
    {
        using var arena = new TestArena();
        var burst = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst);
        burst.SetValue(0);
        arena.LeftTork.ResetTork();
        Assert.Equal(burst.WholeValue, burst.CurrentValue.Current);
    }

    [Fact]
    public void A_leader_never_falls_below_the_lowest_health_that_is_asked_for()
    {
        using var arena = new TestArena();
        var leader = arena.Left.CombatTeam.CurrentCombatCharacter!;
        leader.DamageCharacter(60);
        var holds = new[] { leader.RequestLowestHealthLens(10), leader.RequestLowestHealthLens(30) };
        leader.DamageCharacter(50);
        Assert.Equal(30, leader.CurrentHealth.Current);
        holds[1].Finish();
        leader.DamageCharacter(50);
        Assert.Equal(10, leader.CurrentHealth.Current);
        holds[0].Finish();
        leader.DamageCharacter(50);
        Assert.True(leader.IsCharacterDead);
        leader.HealCharacter(500);
        Assert.Equal(leader.MaxHealth, leader.CurrentHealth.Current);
    }

    [Fact]
    public void A_leader_offers_the_boosts_of_all_his_slots_and_has_a_profile_even_as_a_guest()
    {
        using var arena = new TestArena();
        var leader = arena.Left.CombatTeam.CurrentCombatCharacter!;
        var constants = arena.Container.Resolve<GameConstantsScriptable>();
        Assert.Equal(constants.CombatConstantsScriptable.UniversalAbilities.Count + 3, leader.launchOptions.Count);
        Assert.Same(constants.DefaultAIProfile, leader.AiProfile);
    }
}
