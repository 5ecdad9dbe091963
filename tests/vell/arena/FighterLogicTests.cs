using Vell.Arena;
using Vell.Game.BattleUi;
using static Vell.Arena.ResponderChangeStaminaCounter;

namespace Vell.Tests.Arena;

public class FighterLogicTests
{
    [Theory]
    [InlineData(ChangeMode.SET, RepetitionMode.INT, 1, 1)]
    [InlineData(ChangeMode.SET, RepetitionMode.INT, 5, 5)]
    [InlineData(ChangeMode.DECREASE, RepetitionMode.INT, 2, 1)]
    [InlineData(ChangeMode.DECREASE, RepetitionMode.INT, -2, 3)]
    [InlineData(ChangeMode.INCREASE, RepetitionMode.VAULT, 2.5, 6)]
    [InlineData(ChangeMode.INCREASE, RepetitionMode.VAULT, 2.7, 5)]
    public void Charges_of_stamina_come_and_go(ChangeMode mode, RepetitionMode from, decimal number, int expected)
    {
        using var arena = new TestArena();
        var logic = arena.Spawn<ResponderChangeStaminaCounter>(0, (responder, own) =>
        {
            (responder.changeMode, responder.repetitionMode, responder.numberOfRepetitionsOrValue) = (mode, from, (int)number);
            (responder.toEffect, responder.pointVault) = (own.Get<TargetSelector>()!, own.Get<CVXPointVault>());
        });
        logic.Vault().Deposit(PointVaultTypes.Generic, number);

        logic.DispatchEvent(null);

        Assert.Equal((3, expected), (arena.LeftTork.StaminaCount, arena.RightTork.StaminaCount));
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 10)]
    public void Points_become_damage_once_or_each_time(bool withdraws, int expected)
    {
        using var arena = new TestArena();
        var logic = arena.Spawn<ResponderModifyMeter>(5, (responder, own) =>
            (responder.target, responder.PointVault, responder.withdrawAllFromPointVault) =
                (own.Get<TargetSelector>()!, own.Get<CVXPointVault>()!, withdraws));

        logic.DispatchEvent(null);
        logic.DispatchEvent(null);

        Assert.Equal(expected, arena.RightTork.GetMeter(CombatTorkMeterType.Burst).MissingValue);
    }

    [Fact]
    public void A_step_that_cannot_be_made_is_still_announced()
    {
        using var arena = new TestArena();
        var shown = new List<TorkNumber>();
        arena.RightTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += shown.Add;
        arena.Spawn<ResponderShiftTorkForward>(0, (responder, own) => responder.Target = own.Get<TargetSelector>()!).DispatchEvent(null);
        Assert.Equal(0, arena.RightTork.DistanceFromCenter.Current);
        arena.Spawn<ResponderShiftTorkBackward>(0, (responder, own) => responder.Target = own.Get<TargetSelector>()!).DispatchEvent(null);
        Assert.Equal(1, arena.RightTork.DistanceFromCenter.Current);
        Assert.Equal([TorkNumberDisplayType.HealSelf, TorkNumberDisplayType.DamageOther], shown.Select(number => number.HealthNumberType));
    }

    [Fact]
    public void Objects_wake_one_by_one_up_to_the_limit()
    {
        using var arena = new TestArena();
        SceneObject[] objects = [new("1"), new("2"), new("3")];
        foreach (var one in objects) one.SetActive(false);
        var logic = arena.Spawn<ResponderActivateObjectInSequence>(0, (responder, own) => responder._maxIndex = own.Get<CVXPointVault>());
        logic._toActivate = [.. objects];
        logic.Vault().Deposit(PointVaultTypes.Generic, 1.5m);
        for (int i = 0; i < 4; i++) logic.DispatchEvent(null);
        Assert.Equal([true, true, false], objects.Select(one => one.IsActive));
    }

    [Fact]
    public void Only_logic_of_a_bout_can_end_it()
    {
        using var arena = new TestArena();
        var logic = arena.Spawn<ResponderTryEndBout>(0, (_, _) => { });
        logic.DispatchEvent(null);
        Assert.Single(arena.Log, entry => entry.Text.Contains("Could not find IBoutControlService"));
        logic.DispatchEvent(arena.System.CombatTurnManager.BoutControlService.GenerateBoutResponseWrapper());
        Assert.Single(arena.Log, entry => entry.Text.Contains("Could not find IBoutControlService"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_word_has_its_own_colour_or_that_of_a_meter(bool asMeter)
    {
        using var arena = new TestArena();
        var look = new TextStyle { OutlineColor = Color.White };
        var shown = new List<TorkNumber>();
        arena.RightTork.LiveInstance.Current!.TorkNumberDisplay.OnShow += shown.Add;
        arena.Spawn<ResponderDisplayCustomTorkText>(0, (responder, own) =>
        {
            (responder.toDisplay, responder.stringVal) = (own.Get<TargetSelector>()!, "health_number_message_dodge");
            (responder.useMeterTypeForTextStyle, responder.material) = (asMeter, look);
        }).DispatchEvent(null);
        Assert.Equal(
            new TorkNumber("Missed!", .5f, CombatTorkMeterType.Burst, TorkNumberDisplayType.DamageSelf, asMeter ? null : Color.White, look),
            Assert.Single(shown));
    }

    [Theory]
    [InlineData(-12, PopupKind.StrongBlow)]
    [InlineData(0, PopupKind.BlockedBlow)]
    public void A_blow_that_does_nothing_does_not_look_strong(int amount, PopupKind expected)
    {
        using var arena = new TestArena();
        var display = arena.LeftTork.LiveInstance.Current!.TorkNumberDisplay;
        var shown = new List<TorkNumber>();
        display.OnShow += shown.Add;
        display.CreateDamageNumber(amount, modifier: 1.25f, CombatTorkMeterType.Burst, TorkNumberDisplayType.DamageOther);
        Assert.Equal(expected, Assert.Single(shown).Kind);
    }
}
