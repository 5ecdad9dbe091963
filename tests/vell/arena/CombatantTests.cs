/*
 * Checks the numeric rules of aliens and heroes: how far an alien can be pushed, how damage is
 * calculated, how stamina is counted and where health stops. Limits and stat factors are requested
 * from the fighter, and a request applies until Finish is called on what it returned. Several can
 * exist at once, so the tests end them one by one to see which takes over.
 */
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
        // Both limits are active, and the smaller one, 4, counts. From 3 the first push reaches 4
        // and the second does nothing.
        var nearestLimit = tork.RequestMaximumDistanceFromCentre(4);

        tork.ShiftTork(1);
        tork.ShiftTork(1);
        Assert.Equal(4, tork.DistanceFromCenter.Current);
        // Only the limit of 5 remains now. From 4, a push by 2 would end at 6 and is refused,
        // while a push by 1 still fits.
        nearestLimit.Finish();
        // A push beyond the limit is refused, not shortened.
        tork.ShiftTork(2);
        Assert.Equal(4, tork.DistanceFromCenter.Current);
        tork.ShiftTork(1);
        Assert.Equal(5, tork.DistanceFromCenter.Current);
        // Towards the centre the rule differs: a move that is too long is cut off at 0 instead of
        // being refused.
        tork.ShiftTork(-9);
        Assert.Equal(0, tork.DistanceFromCenter.Current);
    }

    /// <summary>
    /// With factors 2 and .5, 3.9 stays 3.9 and becomes 3. With 2 and 1 it is 7.8 and becomes 7, so
    /// rounding comes after multiplying: 3 * 2 would be 6. Negative damage counts as 0 and doesn't
    /// heal, but its number is still shown.
    /// </summary>
    [Theory]
    [InlineData(HealthEffectType.Damage, 3.9f, 1, 1, -3, "-3 DamageOther")]
    [InlineData(HealthEffectType.Damage, 3.9f, 2, .5f, -3, "-3 DamageOther")]
    [InlineData(HealthEffectType.Damage, 3.9f, 2, 1, -7, "-7 DamageOther")]
    [InlineData(HealthEffectType.Damage, -2, 1, 1, 0, "0 DamageOther")]
    // Healing isn't multiplied.
    [InlineData(HealthEffectType.Heal, 3.9f, 2, 2, 3, "3 HealOther")]
    public void Damage_is_multiplied_by_the_distortions_of_both_aliens_and_rounded_towards_zero(
        HealthEffectType type, float amount, float dealtFactor, float receivedFactor, int expectedChange, string expectedNumber)
    {
        using var arena = new TestArena();
        var (attacker, target) = (arena.LeftTork, arena.RightTork);
        // Stats of a team also apply to its aliens.
        arena.Left.CombatTeam.StatBag.DamageDealtDistortion[CombatTorkMeterType.Burst].RequestModifier(dealtFactor);
        target.StatBag.DamageReceivedDistortion[CombatTorkMeterType.Burst].RequestModifier(receivedFactor);
        const int ValueBefore = 50;
        var health = target.GetMeter(CombatTorkMeterType.Burst);
        // Starting at 50 leaves room in both directions, so neither the healing nor the damage is
        // cut off by the ends of the meter.
        health.SetValue(ValueBefore);
        string? shownNumber = null;
        // The number appears at the attacker's display, although it is the target's meter that
        // changes.
        attacker.LiveInstance.Current!.TorkNumberDisplay.OnShow += number => shownNumber = $"{number.Text} {number.HealthNumberType}";

        attacker.ModifyMeterWithDistortion(target, CombatTorkMeterType.Burst, amount, type, showNumbers: true);

        Assert.Equal(ValueBefore + expectedChange, health.CurrentValue.Current);
        Assert.Equal(expectedNumber, shownNumber);
    }

    [Fact]
    public void Stamina_drops_only_by_whole_charges_and_regained_charges_count_once_they_are_resolved()
    {
        using var arena = new TestArena();
        var tork = arena.LeftTork;
        var stamina = tork.GetMeter(CombatTorkMeterType.Stamina);
        // Three charges of 100 points.
        Assert.Equal(CombatTorkInstance.FullStamina, tork.StaminaCount);
        Assert.Equal(300, stamina.CurrentValue.Current);

        // 50 points are less than a charge of 100, so nothing is removed at all.
        stamina.RemoveValue(50);
        Assert.Equal(300, stamina.CurrentValue.Current);
        // Removes two charges.
        tork.DecreaseTurnCounter();
        tork.DecreaseTurnCounter();
        // Points can be added in any amount. The meter then holds 260, but the count stays at 1
        // until the charge is resolved.
        stamina.AddValue(160);
        Assert.Equal(1, tork.StaminaCount);
        Assert.Equal(100 + 160, stamina.CurrentValue.Current);

        // Each call turns at most one full charge into a counted one and tells whether it did. The
        // first makes the count 2, and the remaining 60 points aren't enough for another.
        Assert.True(tork.ResolveStaminaCharge());
        Assert.Equal(2, tork.StaminaCount);
        Assert.False(tork.ResolveStaminaCharge());
        while (!tork.CheckTorkOutOfStamina) tork.DecreaseTurnCounter();
        // Counts whole charges: two before the alien regained one, and two after that.
        Assert.Equal(2 + 2, tork.TotalStaminaPointsRemoved);
    }

    [Fact]
    public void Resetting_an_alien_for_the_next_bout_refills_its_health()
    {
        using var arena = new TestArena();
        var health = arena.LeftTork.GetMeter(CombatTorkMeterType.Burst);
        health.SetValue(0);
        // The meter is emptied first, so a reset that leaves it alone would be noticed.
        arena.LeftTork.ResetTork();
        Assert.Equal(health.WholeValue, health.CurrentValue.Current);
    }

    [Fact]
    public void A_hero_does_not_fall_below_the_highest_requested_minimum_health()
    {
        using var arena = new TestArena();
        var hero = arena.Left.CombatTeam.CurrentCombatCharacter!;
        hero.DamageCharacter(60);
        // The first damage comes before these requests, so it isn't limited. From here on the
        // higher minimum, 30, decides.
        var (lowMinimum, highMinimum) = (hero.RequestLowestHealthLens(10), hero.RequestLowestHealthLens(30));
        hero.DamageCharacter(50);
        Assert.Equal(30, hero.CurrentHealth.Current);
        highMinimum.Finish();
        // With the higher request gone the lower one holds at 10. Once that has ended too, the
        // same damage kills the hero.
        hero.DamageCharacter(50);
        Assert.Equal(10, hero.CurrentHealth.Current);
        lowMinimum.Finish();
        hero.DamageCharacter(50);
        Assert.True(hero.IsCharacterDead);
        // Healing works even on a dead hero, and the surplus is cut off at the maximum.
        hero.HealCharacter(500);
        Assert.Equal(hero.MaxHealth, hero.CurrentHealth.Current);
    }

    [Fact]
    public void A_hero_has_all_universal_abilities_three_boosts_and_the_default_AI_profile()
    {
        using var arena = new TestArena();
        var hero = arena.Left.CombatTeam.CurrentCombatCharacter!;
        var constants = arena.Container.Resolve<GameConstantsScriptable>();
        Assert.Equal(constants.CombatConstantsScriptable.UniversalAbilities.Count + 3, hero.launchOptions.Count);
        Assert.Same(constants.DefaultAIProfile, hero.AiProfile);
    }
}
