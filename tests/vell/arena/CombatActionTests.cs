/*
 * Runs battle actions one at a time in a fresh arena and checks what they change: meters, an
 * object's active state, the match timer and the currency rewards. Each action is spawned with a
 * number of points in its vault, set up in a callback, and triggered by DispatchEvent without
 * extras. The checks then read the arena's own state, such as a meter or the timer, so the order
 * is always spawn, dispatch, check.
 */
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
        // The opponent's team has the type AI.
        var (ownHealth, otherHealth) = (arena.LeftTork.GetMeter(CombatTorkMeterType.Burst), arena.RightTork.GetMeter(CombatTorkMeterType.Burst));
        // The share is taken of the whole value, so .5 removes half of a full meter. The team type
        // alone selects who is hit, which is why the left team's meter is checked as well.
        arena.Spawn<OnActionDepleteTorkHealth>(pointsInVault: 0, (action, _) => (action.teamType, action.percentAmount) = (TeamType.AI, .5f)).DispatchEvent(extras: null);
        Assert.Equal(0, ownHealth.MissingValue);
        Assert.Equal((int)MathF.Round(otherHealth.WholeValue * .5f), otherHealth.MissingValue);
        // No percentage is given here, so this also checks that the default share is enough to
        // bring back the missing half.
        arena.Spawn<OnActionRestoreTorkHealth>(pointsInVault: 0, (action, _) => action.teamType = TeamType.AI).DispatchEvent(extras: null);
        Assert.Equal(0, otherHealth.MissingValue);
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, false, true)]
    [InlineData(0, true, true)]
    [InlineData(1, true, true)]
    [InlineData(2, true, false)]
    public void An_object_is_active_from_a_given_stamina_count_on_or_up_to_it_if_inverted(int stamina, bool invert, bool isExpectedActive)
    {
        // The given count is 1 by default.
        using var arena = new TestArena();
        // Sets the number of stamina charges.
        arena.LeftTork.SetMinimumValue(stamina);
        var action = arena.Spawn<OnActionSetActiveBasedOnStaminaCount>(pointsInVault: 0, (action, _) => action.invert = invert);
        // The object is assigned after spawning, so the action has to look it up when it is
        // dispatched.
        action.toToggleActivation = new("Shown");
        action.DispatchEvent(extras: null);
        Assert.Equal(isExpectedActive, action.toToggleActivation.IsActive);
    }

    [Fact]
    public void Actions_set_the_match_timer_and_extend_it_by_the_points_in_a_vault()
    {
        using var arena = new TestArena();
        arena.Left.MatchTimer.SetMatchTime(10);
        arena.Spawn<OnActionSetMatchTimerTime>(pointsInVault: 0, (action, _) => action.timeToJumpTo = 2).DispatchEvent(extras: null);
        // With 4 points the share is .1 + 4 * .05 = .3 of the 10 seconds. That adds 3 to the 2
        // seconds left and gives 5. The share is taken of the match time, not of the time left,
        // which would give only 2.6.
        arena.Spawn<OnActionIncreaseMatchTimerTimeFromVault>(pointsInVault: 4, (action, template) =>
            (action.pointVault, action.baseValue, action.pointValueScale) = (template.Get<CVXPointVault>()!, .1f, .05f)).DispatchEvent(extras: null);
        // The time that was set, and a part of the whole 10 seconds: a tenth, and a twentieth for each of the 4 points.
        Assert.Equal(2 + 10 * (.1f + 4 * .05f), arena.Left.MatchTimer.TimeLeft.Current, .001f);
    }

    [Fact]
    public void Actions_for_camera_sound_and_rewards_also_work_without_a_view()
    {
        using var arena = new TestArena();
        // The first two actions have no check of their own: they pass if dispatching them doesn't
        // throw. Only the reward leaves a value to compare.
        IActionResponder[] actions =
        [
            arena.Spawn<OnActionShakeCamera>(pointsInVault: 0),
            arena.Spawn<OnActionPlaySoundID>(pointsInVault: 0),
            arena.Spawn<OnActionRewardCurrency>(pointsInVault: 0, (action, _) => (action.currencyType, action.currencyReward) = (CurrencyType.PremiumCurrency, 3)),
        ];
        foreach (var action in actions) action.DispatchEvent(extras: null);
        Assert.Equal(3, arena.Container.Resolve<CombatCurrencyRewardManager>().CurrencyRewardCollection[CurrencyType.PremiumCurrency]);
    }
}
