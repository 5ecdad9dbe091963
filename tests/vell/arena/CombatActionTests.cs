using Vell.Arena;
using Vell.Framework.Presentation;
using Vell.Game.Battle;

namespace Vell.Tests.Arena;

public class CombatActionTests
{
    [Fact]
    public void A_health_action_changes_only_the_chosen_team_by_a_share_of_its_full_health()
    {
        using var arena = new TestArena();
        var (ownBurst, otherBurst) = (arena.LeftTork.GetMeter(CombatTorkMeterType.Burst), arena.RightTork.GetMeter(CombatTorkMeterType.Burst));
        arena.Spawn<OnActionDepleteTorkHealth>(0, (action, _) => (action.teamType, action.percentAmount) = (TeamType.AI, .5f)).DispatchEvent(null);
        Assert.Equal((0, (int)MathF.Round(otherBurst.WholeValue * .5f)), (ownBurst.MissingValue, otherBurst.MissingValue));
        arena.Spawn<OnActionRestoreTorkHealth>(0, (action, _) => action.teamType = TeamType.AI).DispatchEvent(null);
        Assert.Equal(0, otherBurst.MissingValue);
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, false, true)]
    [InlineData(0, true, true)]
    [InlineData(1, true, true)]
    [InlineData(2, true, false)]
    public void An_object_is_active_from_a_given_stamina_count_on_or_up_to_it_if_inverted(int stamina, bool invert, bool expected)
    {
        using var arena = new TestArena();
        arena.LeftTork.SetMinimumValue(stamina);
        var action = arena.Spawn<OnActionSetActiveBasedOnStaminaCount>(0, (action, _) => action.invert = invert);
        action.toToggleActivation = new("Shown");
        action.DispatchEvent(null);
        Assert.Equal(expected, action.toToggleActivation.IsActive);
    }

    [Fact]
    public void Actions_set_the_match_timer_and_extend_it_by_the_points_in_a_vault()
    {
        using var arena = new TestArena();
        arena.Left.MatchTimer.SetMatchTime(10);
        arena.Spawn<OnActionSetMatchTimerTime>(0, (action, _) => action.timeToJumpTo = 2).DispatchEvent(null);
        arena.Spawn<OnActionIncreaseMatchTimerTimeFromVault>(4, (action, template) =>
            (action.pointVault, action.baseValue, action.pointValueScale) = (template.Get<CVXPointVault>()!, .1f, .05f)).DispatchEvent(null);
        Assert.Equal(5, arena.Left.MatchTimer.TimeLeft.Current, .001f);
    }

    [Fact]
    public void Actions_for_camera_sound_and_rewards_also_work_without_a_view()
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
