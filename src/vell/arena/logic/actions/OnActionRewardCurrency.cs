/*
 * Passes the chosen currency and amount to the reward manager at each event, so a repeated event
 * adds the reward again.
 */
namespace Vell.Arena;

public sealed class OnActionRewardCurrency : Component, IActionResponder
{
    [Inject] readonly CombatCurrencyRewardManager combatCurrencyRewardManager = null!;

    [Authored] public CurrencyType currencyType;
    [Authored] public int currencyReward;

    public void DispatchEvent(IVantrelWrapper? extras) => combatCurrencyRewardManager.AddReward(currencyType, currencyReward);
}
