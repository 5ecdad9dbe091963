using Vell.Arena;
using Vell.Framework.Presentation;
using Vell.Game.Battle;

namespace Vell.Tests.Arena;

public class CombatActionTests
{
    [Fact]
    public void Health_changes_by_a_part_of_the_whole_for_one_type_of_team()
    {
        using var arena = new TestArena();
        var (own, other) = (arena.LeftTork.GetMeter(CombatTorkMeterType.Burst), arena.RightTork.GetMeter(CombatTorkMeterType.Burst));
        arena.Spawn<OnActionDepleteTorkHealth>(0, (action, _) => (action.teamType, action.percentAmount) = (TeamType.AI, .5f)).DispatchEvent(null);
        Assert.Equal((0, (int)MathF.Round(other.WholeValue * .5f)), (own.MissingValue, other.MissingValue));
        arena.Spawn<OnActionRestoreTorkHealth>(0, (action, _) => action.teamType = TeamType.AI).DispatchEvent(null);
        Assert.Equal(0, other.MissingValue);
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, false, true)]
    [InlineData(0, true, true)]
    [InlineData(1, true, true)]
    [InlineData(2, true, false)]
    public void Things_show_by_stamina(int stamina, bool invert, bool expected)
    {
        using var arena = new TestArena();
        arena.LeftTork.SetMinimumValue(stamina);
        var action = arena.Spawn<OnActionSetActiveBasedOnStaminaCount>(0, (action, _) => action.invert = invert);
        action.toToggleActivation = new("Shown");
        action.DispatchEvent(null);
        Assert.Equal(expected, action.toToggleActivation.IsActive);
    }

    [Fact]
    public void The_clock_jumps_and_gains_by_points()
    {
        using var arena = new TestArena();
        arena.Left.MatchTimer.SetMatchTime(10);
        arena.Spawn<OnActionSetMatchTimerTime>(0, (action, _) => action.timeToJumpTo = 2).DispatchEvent(null);
        arena.Spawn<OnActionIncreaseMatchTimerTimeFromVault>(4, (action, own) =>
            (action.pointVault, action.baseValue, action.pointValueScale) = (own.Get<CVXPointVault>()!, .1f, .05f)).DispatchEvent(null);
        Assert.Equal(5, arena.Left.MatchTimer.TimeLeft.Current, .001f);
    }

    [Fact]
    public void Nobody_has_to_watch()
    {
        using var arena = new TestArena();
        IActionResponder[] actions =
        [
            arena.Spawn<OnActionShakeCamera>(0, (_, _) => { }),
            arena.Spawn<OnActionPlaySoundID>(0, (_, _) => { }),
            arena.Spawn<OnActionRewardCurrency>(0, (action, _) => (action.currencyType, action.currencyReward) = (CurrencyType.PremiumCurrency, 3)),
        ];
        foreach (var action in actions) action.DispatchEvent(null);
        Assert.Equal(3, arena.Container.Resolve<CombatCurrencyRewardManager>().CurrencyRewardCollection[CurrencyType.PremiumCurrency]);
    }
}
