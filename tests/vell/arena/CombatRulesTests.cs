using Vell.Arena;

namespace Vell.Tests.Arena;

public class CombatRulesTests
{
    [Fact]
    public void The_smallest_distance_limit_applies_to_the_alien_that_currently_fights()
    {
        using var arena = new TestArena();
        var first = arena.LeftTork;
        arena.Spawn<MaximumStabilityDistanceConfig>(0, (config, _) => config.distanceFromCentre = 3);
        var narrowLimit = arena.Spawn<MaximumStabilityDistanceConfig>(0, (_, _) => { });
        Assert.Equal((1, 9), (Push(first), Push(arena.RightTork)));

        narrowLimit.Enabled = false;
        Assert.Equal(3, Push(first));

        arena.Left.CombatTeam.SetCurrentCombatTorkInstance(arena.Left.CombatTeam.TorkInstances[1]);
        Assert.Equal((9, 3), (Push(first), Push(arena.LeftTork)));
    }

    [Fact]
    public void Combat_rules_apply_only_while_their_component_is_enabled()
    {
        using var arena = new TestArena();
        var (leader, burst) = (arena.Left.CombatTeam.CurrentCombatCharacter!, arena.LeftTork.GetMeter(CombatTorkMeterType.Burst));
        var timer = arena.Left.MatchTimer;
        timer.SetMatchTime(10);
        Component[] rules =
        [
            arena.Spawn<HoldMatchTimerConfig>(0, (_, _) => { }),
            arena.Spawn<SetMinimumHealthForTeamConfig>(0, (config, _) => config.MinimumHealth = 30),
            arena.Spawn<MinimumMeterPercentConfig>(0, (config, _) => config.percentAmount = .5f),
            arena.Spawn<DisablePowerGain>(0, (_, _) => { }),
            arena.Spawn<DisableDamageNumbersConfig>(0, (_, _) => { }),
        ];
        int charges = 0, numbers = 0;
        leader.combatAbilityPowerMessenger.OnReceivePower += (_, _) => charges++;
        arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += _ => numbers++;

        foreach (var rule in rules) rule.Enabled = false;
        foreach (var rule in rules) rule.Enabled = true;
        Hurt();
        Assert.Equal((false, 30, true, 0, 0), (timer.TimeLeft.Current < 10, leader.CurrentHealth.Current, burst.CurrentValue.Current > 0, charges, numbers));

        foreach (var rule in rules) rule.Enabled = false;
        Hurt();
        Assert.Equal((true, 0, false, 1, 1), (timer.TimeLeft.Current < 10, leader.CurrentHealth.Current, burst.CurrentValue.Current > 0, charges, numbers));

        void Hurt()
        {
            arena.Step();
            leader.DamageCharacter(1000);
            burst.RemoveValue(burst.WholeValue);
            leader.combatAbilityPowerMessenger.PowerUp(TileColor.blue, 1);
            arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay.CreateText("", 1, TorkNumberDisplayType.HealSelf);
        }
    }

    [Theory]
    [InlineData(StatBagType.CurrentTork, "left")]
    [InlineData(StatBagType.CurrentTeam, "left")]
    [InlineData(StatBagType.EntireEncounter, "left right")]
    [InlineData(StatBagType.OpposingTork, "right")]
    [InlineData(StatBagType.OpposingTeam, "right")]
    public void A_stat_override_applies_only_to_its_target_and_only_while_it_is_enabled(StatBagType target, string expected)
    {
        using var arena = new TestArena();
        var rule = arena.Spawn<OverrideFloatStat>(0, (stat, _) =>
            (stat.target, stat.statType, stat.valueModifier) = (target, FloatStatBehaviour.StatType.StaminaDamageReceivedDistortion, .5f));
        Assert.Equal(expected, Halved());
        rule.Enabled = false;
        Assert.Equal("", Halved());

        string Halved() => string.Join(' ', new[] { (arena.LeftTork, "left"), (arena.RightTork, "right") }
            .Where(tork => tork.Item1.StatBag.DamageReceivedDistortion[CombatTorkMeterType.Stamina].Current == .5f).Select(tork => tork.Item2));
    }

    [Fact]
    public void An_encounter_rule_can_change_a_stat_of_both_aliens_and_show_a_global_status_icon()
    {
        using var arena = new TestArena(("House.json", """
            {
              "type": "ObjectTemplate",
              "components": [
                { "type": "OverrideFloatStat", "target": "EntireEncounter", "statType": "DodgeChance" },
                { "type": "LensVisualStatusEffect", "effectBagType": "EntireEncounter" }
              ]
            }
            """));
        arena.Container.Instantiator.Copy(arena.World.Resources.Load<SceneObject>("House"));
        Assert.Single(arena.Container.Resolve<CombatSystem>().GlobalVisualStatusEffectBag.Lenses);
        Assert.Equal((1, 1), (arena.LeftTork.StatBag.DodgeChance.Current, arena.RightTork.StatBag.DodgeChance.Current));
    }

    [Fact]
    public void A_stat_bonus_follows_the_points_in_its_vault()
    {
        using var arena = new TestArena();
        var rule = arena.Spawn<OverrideIntStatFromVault>(5, (stat, template) =>
            (stat.pointVault, stat.pointValueScale) = (template.Get<CVXPointVault>()!, .5f));
        Assert.Equal(3, arena.LeftTork.StatBag.ExtraStaminaDrain.Current);
        rule.Vault().Deposit(PointVaultTypes.Generic, 1);
        Assert.Equal(4, arena.LeftTork.StatBag.ExtraStaminaDrain.Current);
    }

    static int Push(CombatTorkInstance tork)
    {
        tork.MoveTorkTo(0);
        for (int i = 0; i < 9; i++) tork.ShiftTork(1);
        return tork.DistanceFromCenter.Current;
    }
}
