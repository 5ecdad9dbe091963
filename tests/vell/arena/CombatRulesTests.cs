/*
 * Checks rules that act through components: distance limits, minimum values, blocked gains, hidden
 * numbers and changed stats. A rule starts to apply when its component is spawned or enabled, and
 * stops when Enabled becomes false, with no further call. The tests therefore perform the same
 * attempt with the rule on and off and compare the results. The stat tests also check whom a rule
 * reaches and whether it follows the points in its vault.
 */
using Vell.Arena;

namespace Vell.Tests.Arena;

public class CombatRulesTests
{
    [Fact]
    public void The_smallest_distance_limit_applies_to_the_alien_that_currently_fights()
    {
        using var arena = new TestArena();
        var firstAlien = arena.LeftTork;
        arena.Spawn<MaximumStabilityDistanceConfig>(pointsInVault: 0, (config, _) => config.distanceFromCentre = 3);
        // The default limit is 1.
        var narrowLimit = arena.Spawn<MaximumStabilityDistanceConfig>(pointsInVault: 0);
        // Both configs limit the left alien, and the smaller value, 1, wins. The right alien has
        // no limit, so all nine pushes succeed.
        Assert.Equal((1, 9), (PushOutwards(firstAlien), PushOutwards(arena.RightTork)));

        narrowLimit.Enabled = false;
        Assert.Equal(3, PushOutwards(firstAlien));

        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        // The limit of 3 moves to the alien that took over, and the first one is free again.
        // LeftTork gives the alien that currently fights, so it is no longer the one kept in
        // firstAlien.
        Assert.Equal((9, 3), (PushOutwards(firstAlien), PushOutwards(arena.LeftTork)));
    }

    [Fact]
    public void Combat_rules_apply_only_while_their_component_is_enabled()
    {
        using var arena = new TestArena();
        var (leader, health) = (arena.Left.CombatTeam.CurrentCombatCharacter!, arena.LeftTork.GetMeter(CombatTorkMeterType.Burst));
        var timer = arena.Left.MatchTimer;
        timer.SetMatchTime(10);
        Component[] rules =
        [
            arena.Spawn<HoldMatchTimerConfig>(pointsInVault: 0),
            arena.Spawn<SetMinimumHealthForTeamConfig>(pointsInVault: 0, (config, _) => config.MinimumHealth = 30),
            arena.Spawn<MinimumMeterPercentConfig>(pointsInVault: 0, (config, _) => config.percentAmount = .5f),
            arena.Spawn<DisablePowerGain>(pointsInVault: 0),
            arena.Spawn<DisableDamageNumbersConfig>(pointsInVault: 0),
        ];
        int powerUps = 0, shownNumbers = 0;
        leader.combatAbilityPowerMessenger.OnReceivePower += (_, _) => powerUps++;
        arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += _ => shownNumbers++;

        // Switching the rules off and on again checks that they can be restarted. It also shows
        // that no second copy of a rule stays behind, because switching them off once more must
        // lift them completely.
        foreach (var rule in rules) rule.Enabled = false;
        foreach (var rule in rules) rule.Enabled = true;
        TryEverything();
        Assert.Equal(10, timer.TimeLeft.Current);
        // Damage of 1000 is far more than the hero has, so the health stops exactly at the
        // configured minimum.
        Assert.Equal(30, leader.CurrentHealth.Current);
        Assert.NotEqual(0, health.CurrentValue.Current);
        Assert.Equal(0, powerUps);
        Assert.Equal(0, shownNumbers);

        foreach (var rule in rules) rule.Enabled = false;
        // The first pass left the hero at 30 and the meter above zero. The same attempts can
        // therefore still bring both down to 0, and the two counters go from 0 to exactly 1.
        TryEverything();
        Assert.True(timer.TimeLeft.Current < 10);
        Assert.Equal(0, leader.CurrentHealth.Current);
        Assert.Equal(0, health.CurrentValue.Current);
        Assert.Equal(1, powerUps);
        Assert.Equal(1, shownNumbers);

        // Does everything that one of the rules prevents.
        void TryEverything()
        {
            // One step lets time pass, which is what the timer rule has to stop.
            arena.Step();
            leader.DamageCharacter(1000);
            health.RemoveValue(health.WholeValue);
            leader.combatAbilityPowerMessenger.PowerUp(TileColor.blue, power: 1);
            arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay.CreateText("", 1, TorkNumberDisplayType.HealSelf);
        }
    }

    [Theory]
    [InlineData(StatBagType.CurrentTork, "left")]
    [InlineData(StatBagType.CurrentTeam, "left")]
    [InlineData(StatBagType.EntireEncounter, "left right")]
    [InlineData(StatBagType.OpposingTork, "right")]
    [InlineData(StatBagType.OpposingTeam, "right")]
    public void A_stat_override_applies_only_to_its_target_and_only_while_it_is_enabled(StatBagType target, string expectedSides)
    {
        using var arena = new TestArena();
        // The modifier halves the stamina damage an alien receives. The target decides on whose
        // stats it is placed, seen from the left side.
        var rule = arena.Spawn<OverrideFloatStat>(pointsInVault: 0, (stat, _) =>
            (stat.target, stat.statType, stat.valueModifier) = (target, FloatStatBehaviour.StatType.StaminaDamageReceivedDistortion, .5f));
        Assert.Equal(expectedSides, GetHalvedSides());
        rule.Enabled = false;
        Assert.Equal("", GetHalvedSides());

        // Names the sides whose alien has the changed stat.
        string GetHalvedSides() => string.Join(' ', new[] { (Tork: arena.LeftTork, Name: "left"), (Tork: arena.RightTork, Name: "right") }
            .Where(side => side.Tork.StatBag.DamageReceivedDistortion[CombatTorkMeterType.Stamina].Current == .5f).Select(side => side.Name));
    }

    [Fact]
    public void An_encounter_rule_can_change_a_stat_of_both_aliens_and_show_a_global_status_icon()
    {
        // The rule is defined as data, so this also checks that component types, field names and
        // enum values are read from JSON.
        using var arena = new TestArena(("House.json", """
            {
              "type": "ObjectTemplate",
              "components": [
                { "type": "OverrideFloatStat", "target": "EntireEncounter", "statType": "DodgeChance" },
                { "type": "LensVisualStatusEffect", "effectBagType": "EntireEncounter" }
              ]
            }
            """));
        // Loading only gives the object to copy from. The rules apply once the copy has been made,
        // without a dispatch.
        arena.Container.Instantiator.Copy(arena.World.Resources.Load<SceneObject>("House"));
        Assert.Single(arena.Container.Resolve<CombatSystem>().GlobalVisualStatusEffectBag.Lenses);
        // The rule has the value 1 unless another one is given.
        Assert.Equal((1, 1), (arena.LeftTork.StatBag.DodgeChance.Current, arena.RightTork.StatBag.DodgeChance.Current));
    }

    [Fact]
    public void A_stat_bonus_follows_the_points_in_its_vault()
    {
        using var arena = new TestArena();
        // The callback links the stat to the vault of the same template, because the component
        // doesn't get that reference by itself here.
        var rule = arena.Spawn<OverrideIntStatFromVault>(pointsInVault: 5, (stat, template) =>
            (stat.pointVault, stat.pointValueScale) = (template.Get<CVXPointVault>()!, .5f));
        // 1, and half of the 5 points, where 2.5 is rounded to the even number 2.
        Assert.Equal(3, arena.LeftTork.StatBag.ExtraStaminaDrain.Current);
        // The sixth point makes the bonus 6 * .5 = 3 and the stat 4. The component is neither
        // spawned nor enabled again, so it has to react to the deposit.
        rule.Vault().Deposit(PointVaultTypes.Generic, 1);
        Assert.Equal(4, arena.LeftTork.StatBag.ExtraStaminaDrain.Current);
    }

    /// <summary>Pushes an alien nine times from the centre of the ring. Returns how far it got.</summary>
    static int PushOutwards(CombatTorkInstance tork)
    {
        // Starting at the centre makes the result independent of earlier pushes, so the same alien
        // can be measured repeatedly.
        tork.MoveTorkTo(0);
        // The pushes are single steps because a push that would pass the limit is refused as a
        // whole. One push by 9 would leave the alien at 0 under any smaller limit.
        for (int i = 0; i < 9; i++) tork.ShiftTork(1);
        return tork.DistanceFromCenter.Current;
    }
}
