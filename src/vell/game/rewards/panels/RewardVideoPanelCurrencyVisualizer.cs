/*
 * Makes one copy of the template per currency and remembers the copies, so that Clean can destroy
 * them before the pooled panel is used again.
 */
using Kestra.Vantrel.Util;

namespace Vell.Game.Rewards;

/// <summary>Shows the currencies from a battle, which a video doubles.</summary>
public sealed class RewardVideoPanelCurrencyVisualizer : Component
{
    /// <summary>Copied for each currency.</summary>
    [Authored] public CoinRewardCurrencyComp _currencyAmountTemplate = null!;

    [Inject] readonly Instantiator _instantiator = null!;

    readonly List<CoinRewardCurrencyComp> _activeCurrencyAmounts = [];

    /// <summary>
    /// Adds to the copies already there, so Clean must run between two calls, or the old currencies
    /// would stay.
    /// </summary>
    public void Configure(List<Currency> currencies)
    {
        foreach (var currency in currencies)
        {
            var amount = _instantiator.Copy(_currencyAmountTemplate, _currencyAmountTemplate.Transform.Parent);
            amount.Object.SetActive(true);
            amount.Configure(currency);
            _activeCurrencyAmounts.Add(amount);
        }
    }

    public void Clean()
    {
        foreach (var amount in _activeCurrencyAmounts) amount.Object.GameplayDestroy();
        _activeCurrencyAmounts.Clear();
    }
}
