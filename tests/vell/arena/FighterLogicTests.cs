/*
 * Checks responders, the pieces of logic that change a fighter or its display when they are
 * dispatched. Their target and vault are taken from the spawned template, and that target is the
 * right alien, so the effects are looked for there. The outcome is read from meters and positions,
 * from the log, or from the numbers that a display reports through OnShow. Handlers have to be
 * attached before the dispatch, or the numbers are missed.
 */
using Vell.Arena;
using Vell.Game.BattleUi;
using static Vell.Arena.ResponderChangeStaminaCounter;

namespace Vell.Tests.Arena;

public class FighterLogicTests
{
    /// <summary>Each alien begins with three charges. Of the points in a vault, exact halves are rounded up and everything else down.</summary>
    [Theory]
    [InlineData(ChangeMode.SET, RepetitionMode.INT, 1, 1)]
    [InlineData(ChangeMode.SET, RepetitionMode.INT, 5, 5)]
    [InlineData(ChangeMode.DECREASE, RepetitionMode.INT, 2, 1)]
    [InlineData(ChangeMode.DECREASE, RepetitionMode.INT, -2, 3)]
    [InlineData(ChangeMode.INCREASE, RepetitionMode.VAULT, 2.5, 6)]
    [InlineData(ChangeMode.INCREASE, RepetitionMode.VAULT, 2.7, 5)]
    public void Logic_can_set_increase_or_decrease_the_stamina_charges_of_its_target(ChangeMode mode, RepetitionMode source, decimal number, int expectedCharges)
    {
        using var arena = new TestArena();
        // Every case puts its number both into the field and into the vault, and the repetition
        // mode decides which one is read. The cast cuts off fractions, which matters only to the
        // field.
        var logic = arena.Spawn<ResponderChangeStaminaCounter>(pointsInVault: 0, (responder, template) =>
        {
            (responder.changeMode, responder.repetitionMode, responder.numberOfRepetitionsOrValue) = (mode, source, (int)number);
            (responder.toEffect, responder.pointVault) = (template.Get<TargetSelector>()!, template.Get<CVXPointVault>());
        });
        logic.Vault().Deposit(PointVaultTypes.Generic, number);

        logic.DispatchEvent(extras: null);

        Assert.Equal(3, arena.LeftTork.StaminaCount);
        // Setting to 5 shows that the count can exceed the initial 3. A decrease by -2 changes
        // nothing instead of adding charges. From the vault, 2.5 counts as 3 and gives 6, while
        // 2.7 counts as 2 and gives 5.
        Assert.Equal(expectedCharges, arena.RightTork.StaminaCount);
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 10)]
    public void Points_in_a_vault_do_damage_each_time_or_only_once_if_they_are_withdrawn(bool withdraws, int expectedDamage)
    {
        using var arena = new TestArena();
        // If the points are withdrawn, the first dispatch does 5 damage and the second finds an
        // empty vault. If they stay, both do 5, which makes 10.
        var logic = arena.Spawn<ResponderModifyMeter>(pointsInVault: 5, (responder, template) =>
            (responder.target, responder.PointVault, responder.withdrawAllFromPointVault) =
                (template.Get<TargetSelector>()!, template.Get<CVXPointVault>()!, withdraws));

        logic.DispatchEvent(extras: null);
        logic.DispatchEvent(extras: null);

        Assert.Equal(expectedDamage, arena.RightTork.GetMeter(CombatTorkMeterType.Burst).MissingValue);
    }

    [Fact]
    public void Moving_an_alien_forward_at_the_centre_changes_nothing_but_is_still_shown_as_text()
    {
        using var arena = new TestArena();
        var numbers = new List<TorkNumber>();
        arena.RightTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += numbers.Add;
        // The alien already stands at the centre, so its distance stays 0. The text is shown for
        // the attempt, not for an actual change.
        arena.Spawn<ResponderShiftTorkForward>(pointsInVault: 0, (responder, template) => responder.Target = template.Get<TargetSelector>()!).DispatchEvent(extras: null);
        Assert.Equal(0, arena.RightTork.DistanceFromCenter.Current);
        arena.Spawn<ResponderShiftTorkBackward>(pointsInVault: 0, (responder, template) => responder.Target = template.Get<TargetSelector>()!).DispatchEvent(extras: null);
        Assert.Equal(1, arena.RightTork.DistanceFromCenter.Current);
        // The text for a step forward looks like healing, and that for a step back like damage.
        Assert.Equal([TorkNumberDisplayType.HealSelf, TorkNumberDisplayType.DamageOther], numbers.Select(number => number.HealthNumberType));
    }

    [Fact]
    public void Objects_are_activated_one_by_one_up_to_the_limit_in_the_vault()
    {
        using var arena = new TestArena();
        SceneObject[] objects = [new("1"), new("2"), new("3")];
        // The objects have to be inactive at first, or the last check couldn't tell which ones the
        // logic activated.
        foreach (var item in objects) item.SetActive(false);
        var logic = arena.Spawn<ResponderActivateObjectInSequence>(pointsInVault: 0, (responder, template) => responder._maxIndex = template.Get<CVXPointVault>());
        logic._toActivate = [.. objects];
        // The limit is rounded up to two objects.
        logic.Vault().Deposit(PointVaultTypes.Generic, 1.5m);
        // There are more dispatches than objects. The third and fourth must neither activate
        // another object nor throw.
        for (int i = 0; i < 4; i++) logic.DispatchEvent(extras: null);
        Assert.Equal([true, true, false], objects.Select(item => item.IsActive));
    }

    [Fact]
    public void Ending_a_bout_needs_its_control_service_and_a_missing_one_is_logged()
    {
        using var arena = new TestArena();
        var logic = arena.Spawn<ResponderTryEndBout>(pointsInVault: 0);
        // Without extras there is no service to find. The responder writes to the log and returns
        // instead of throwing.
        logic.DispatchEvent(extras: null);
        Assert.Single(arena.Log, entry => entry.Text.Contains("Could not find IBoutControlService"));
        // With the service, nothing more is logged.
        logic.DispatchEvent(arena.System.CombatTurnManager.BoutControlService.GenerateBoutResponseWrapper());
        Assert.Single(arena.Log, entry => entry.Text.Contains("Could not find IBoutControlService"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Custom_text_over_an_alien_has_its_own_colour_or_that_of_a_meter(bool hasMeterColour)
    {
        using var arena = new TestArena();
        // The outline colour differs from having no colour at all, so the check can tell whether
        // the style or the meter determines it.
        var style = new TextStyle { OutlineColor = Color.White };
        var numbers = new List<TorkNumber>();
        arena.RightTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += numbers.Add;
        arena.Spawn<ResponderDisplayCustomTorkText>(pointsInVault: 0, (responder, template) =>
        {
            (responder.toDisplay, responder.stringVal) = (template.Get<TargetSelector>()!, "health_number_message_dodge");
            (responder.useMeterTypeForTextStyle, responder.material) = (hasMeterColour, style);
        }).DispatchEvent(extras: null);
        // No colour stands for that of the meter.
        Assert.Equal(
            new TorkNumber("Missed!", NormalizedSize: .5f, CombatTorkMeterType.Burst, TorkNumberDisplayType.DamageSelf, hasMeterColour ? null : Color.White, style),
            Assert.Single(numbers));
    }

    [Theory]
    [InlineData(-12, PopupKind.StrongBlow)]
    [InlineData(0, PopupKind.BlockedBlow)]
    public void A_strong_blow_without_damage_is_shown_as_blocked(int amount, PopupKind expectedKind)
    {
        using var arena = new TestArena();
        var display = arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay;
        var numbers = new List<TorkNumber>();
        display.OnShow += numbers.Add;
        // A modifier above 1 means a strong blow.
        display.CreateDamageNumber(amount, modifier: 1.25f, CombatTorkMeterType.Burst, TorkNumberDisplayType.DamageOther);
        // The modifier is the same in both cases, so the amount decides. At 0 the blow counts as
        // blocked, although its modifier alone would make it a strong one.
        Assert.Equal(expectedKind, Assert.Single(numbers).Kind);
    }
}
