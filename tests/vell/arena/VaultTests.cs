/*
 * Checks the components that fill, scale and watch a point vault. Each test puts the vault and the
 * component on a template, spawns it for the left team, and triggers it by hand with DispatchEvent
 * or by changing the vault or the round. Components are wired to the template's vault before
 * spawning, while the results are read from the vault of the spawned copy. A test therefore also
 * fails if the copy still refers to the template.
 */
using Kestra.Vantrel.Util;
using Vell.Framework.Presentation;
using Vell.Arena;

namespace Vell.Tests.Arena;

/// <summary>A vault holds points for combat logic, which can add, scale and spend them.</summary>
public class VaultTests
{
    /// <summary>The vault begins with 14 points. The property has a power of 1, which is multiplied by the scale.</summary>
    [Theory]
    [InlineData(PointVaultOperationType.Addition, 2, 16)]
    [InlineData(PointVaultOperationType.Multiplication, .5, 7)]
    [InlineData(PointVaultOperationType.Division, 2, 7)]
    [InlineData(PointVaultOperationType.Set, 5, 5)]
    public void A_named_property_of_a_boost_changes_the_points_by_the_chosen_operation(PointVaultOperationType operation, double scale, decimal expectedPoints)
    {
        using var arena = new TestArena();
        // Built by hand rather than with the arena's Spawn, which has no way to pass the callback
        // that binds the properties.
        var template = new SceneObject("Boost");
        var vault = template.Add<CVXPointVault>();
        vault.initialValues = [new() { Amount = 14 }];
        template.Add<ResponderDepositNamedPropertyInVault>(responder =>
            (responder.PointVault, responder.PointVaultOperationType, responder.PropertyId, responder.scale) = (vault, operation, "b", scale));

        var logic = arena.Left.CombatTeam.SpawnCombatLogic(template, visuals: null, container =>
        {
            // A decoy with another identifier. If its power were used, the addition would give 14
            // + 9 * 2 = 32 instead of 16.
            container.Bind<NamedEquipmentProperty>().ToInstance(new() { Identifier = "a", Power = 9 });
            container.Bind<NamedEquipmentProperty>().ToInstance(new() { Identifier = "b", Power = 1 });
        }).Get<ResponderDepositNamedPropertyInVault>()!;
        logic.DispatchEvent(extras: null);

        // The power of 1 times the scale is the operand: 14 + 2 = 16, 14 * .5 = 7, 14 / 2 = 7, and
        // Set leaves just 5.
        Assert.Equal(expectedPoints, logic.Vault().TotalCount.Current);
    }

    /// <summary>
    /// The vault begins with 10 points. The factor is 1 at level 1 and 2 at the highest level, and can be rounded. Without a level, there is no target.
    /// </summary>
    [Theory]
    [InlineData(1, ResponderScaleVaultByLevel.RoundingMode.NONE, 10)]
    [InlineData(21, ResponderScaleVaultByLevel.RoundingMode.NONE, 15)]
    [InlineData(21, ResponderScaleVaultByLevel.RoundingMode.FLOOR, 10)]
    [InlineData(21, ResponderScaleVaultByLevel.RoundingMode.ROUND, 20)]
    [InlineData(41, ResponderScaleVaultByLevel.RoundingMode.NONE, 20)]
    [InlineData(null, ResponderScaleVaultByLevel.RoundingMode.NONE, 10)]
    public void Vault_points_are_scaled_by_the_level_of_the_target(int? level, ResponderScaleVaultByLevel.RoundingMode mode, decimal expectedPoints)
    {
        // Level 21 is halfway between 1 and 41, so the factor is 1 + 20 / 40 = 1.5 and gives 15
        // points. Rounded down it is 1, which gives 10, and rounded to a whole number it is 2,
        // which gives 20.
        const int MaxLevel = 41;
        using var arena = new TestArena();
        // Each star tier gets the same highest level, so the target's stars don't affect the
        // factor.
        arena.Container.Resolve<GameConstantsScriptable>().maxTorkLevelByTier = [MaxLevel, MaxLevel, MaxLevel, MaxLevel, MaxLevel];
        // The level is exposed for reading only. The cast reaches the type that can change it, and
        // throws if the level is ever held by another type.
        if (level is { } targetLevel) ((DiscernibleStruct<int>)arena.RightTork.Progress.Level).UpdateValue(targetLevel);
        var logic = arena.Spawn<ResponderScaleVaultByLevel>(pointsInVault: 10, (scaler, template) =>
            (scaler.PointVault, scaler.ScaleAgainstTork, scaler.roundingMode) = (template.Get<CVXPointVault>()!, template.Get<TargetSelector>()!, mode));
        // This is the spawned selector. While it is disabled there is no target, and the points
        // must stay at 10.
        if (level == null) logic.ScaleAgainstTork.Enabled = false;

        logic.DispatchEvent(extras: null);

        Assert.Equal(expectedPoints, logic.Vault().TotalCount.Current);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 0)]
    public void The_power_of_an_attack_is_copied_into_the_vault_or_moved_there_on_request(bool drainsAttack, int remainingPower)
    {
        using var arena = new TestArena();
        var attack = new MutableAttackInstance();
        // The two attacks go in opposite directions and differ in power, so the vault's total
        // shows which of them was counted.
        attack.AddPower(TorkSequenceType.BaseBurst, target: arena.RightTork, attacker: arena.LeftTork, power: 4);
        attack.AddPower(TorkSequenceType.BaseBurst, target: arena.LeftTork, attacker: arena.RightTork, power: 3);
        // The filter is added here because the template from Spawn has only a vault and a
        // selector.
        var logic = arena.Spawn<ResponderDepositAttackPowerInVault>(pointsInVault: 0, (responder, template) =>
            (responder.PointVault, responder.Filter, responder.DrainFromAttack) = (template.Get<CVXPointVault>()!, template.Add<AttackFilter>(), drainsAttack));

        // Nothing happens without an attack.
        logic.DispatchEvent(extras: null);
        logic.DispatchEvent(new BasicActionResponse<MutableAttackInstance>(attack));

        // Only the power of the attack on the logic's own alien.
        Assert.Equal(3, logic.Vault().TotalCount.Current);
        // The power of 4 against the opponent must remain in both cases. Copying leaves 4 + 3 = 7
        // in the attack, and draining leaves 4.
        Assert.Equal(4 + remainingPower, attack.Attacks.Values.Sum());
    }

    [Theory]
    [InlineData(5, 1, 1000, 4)]
    [InlineData(5, 1, 2, 2)]
    [InlineData(3, 5, 1000, 0)]
    public void The_vault_receives_the_stamina_lead_over_the_opponent_up_to_a_maximum(int ownStamina, int otherStamina, int maximum, decimal expectedPoints)
    {
        // A lead of 5 - 1 = 4 is kept below a maximum of 1000 but cut to 2 by a maximum of 2. With
        // 3 against 5 the alien is behind, which gives 0 and not -2.
        using var arena = new TestArena();
        // Sets the number of stamina charges.
        arena.LeftTork.SetMinimumValue(ownStamina);
        arena.RightTork.SetMinimumValue(otherStamina);
        // The vault starts with 7 points so that replacing can be told from adding, which would
        // give 11 in the first case.
        var logic = arena.Spawn<OnActionDepositStaminaDifferentialInVault>(pointsInVault: 7, (responder, template) =>
            (responder.PointVault, responder.maximum) = (template.Get<CVXPointVault>()!, maximum));

        logic.DispatchEvent(extras: null);

        // The logic replaces the old points.
        Assert.Equal(expectedPoints, logic.Vault().TotalCount.Current);
    }

    [Fact]
    public void The_empty_vault_condition_follows_withdrawals_and_deposits()
    {
        using var arena = new TestArena();
        var condition = arena.Spawn<PointVaultIsEmptyCondition>(pointsInVault: 4, (component, template) => component.pointVault = template.Get<CVXPointVault>()!);
        // No frame runs in this test, so the condition has to follow the vault at once.
        Assert.False(condition.DiscernibleCondition.Current);
        // Asks for more than the 4 points there are. The vault must give what it has and end up
        // empty, rather than refuse.
        condition.Vault().TryWithdraw(10);
        Assert.True(condition.DiscernibleCondition.Current);
        condition.Vault().Deposit(PointVaultTypes.Generic, 1);
        Assert.False(condition.DiscernibleCondition.Current);
    }

    [Fact]
    public void The_round_condition_holds_after_as_many_rounds_as_the_vault_has_points_and_stays_true()
    {
        using var arena = new TestArena();
        // The cast gives write access to the round, so that no rounds have to be played.
        var round = (DiscernibleStruct<int>)arena.System.CombatTurnManager.DiscernibleRoundNumber;
        // Set before the condition is spawned, because it counts from the round in which it
        // starts: 3 + 2 = 5.
        round.UpdateValue(3);
        // Becomes true two rounds after the current one, which is the third.
        var condition = arena.Spawn<RoundPassedFromVaultCondition>(pointsInVault: 2, (component, template) => component.PointVaultBehaviour = template.Get<CVXPointVault>()!);
        round.UpdateValue(4);
        Assert.False(condition.DiscernibleCondition.Current);
        round.UpdateValue(5);
        // With 11 points a new calculation would move the goal to round 14. The condition has
        // already been met and must not be withdrawn.
        condition.Vault().Deposit(PointVaultTypes.Generic, 9);
        Assert.True(condition.DiscernibleCondition.Current);
    }
}
