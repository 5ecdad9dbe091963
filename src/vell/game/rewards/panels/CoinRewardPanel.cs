using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

/// <summary>Shows the currencies that the player has received, and adds them to the totals. Each one starts shortly after the previous one.</summary>
public sealed class CoinRewardPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/CoinRewardPanel";

    /// <summary>Copied for each currency.</summary>
    [Authored] public CoinRewardCurrencyComp currencyAmountTemplate = null!;
    [Authored] public Transform currencyAmountTemplateParent = null!;
    [Authored] public float initialWaitTime = .1f;
    [Authored] public float waitBetweenCoinAnimations = .1f;
    [Authored] public float waitBeforeFinish = .5f;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly Instantiator instantiator = null!;

    readonly List<CoinRewardCurrencyComp> activeCurrencyAmounts = [];

    /// <summary>Lenses that keep the amounts out of the totals on the screen. The lens of the first currency comes last.</summary>
    List<IDestructibleLens> currencyOverrides = [];

    public void ConfigurePanel(List<Currency> currencies)
    {
        while (activeCurrencyAmounts.Count > currencies.Count)
        {
            activeCurrencyAmounts[^1].Object.GameplayDestroy();
            activeCurrencyAmounts.RemoveAt(activeCurrencyAmounts.Count - 1);
        }
        while (activeCurrencyAmounts.Count < currencies.Count)
        {
            var amount = instantiator.Copy(currencyAmountTemplate, currencyAmountTemplateParent);
            amount.Object.SetActive(true);
            activeCurrencyAmounts.Add(amount);
        }
        for (int i = 0; i < currencies.Count; i++) activeCurrencyAmounts[i].Configure(currencies[i]);
    }

    protected override void OnFullyActive()
    {
        base.OnFullyActive();
        StartRoutine(AddToTotals());
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        foreach (var amount in activeCurrencyAmounts) amount.Clear();
        pool.Release(this);
    }

    /// <summary>Releases each total when its counter starts, so that the player's total rises while the amount on this panel falls.</summary>
    IEnumerator AddToTotals()
    {
        yield return Pause(initialWaitTime);
        IPromise? lastAnimation = null;
        foreach (var amount in activeCurrencyAmounts)
        {
            if (currencyOverrides.Count > 0)
            {
                currencyOverrides[^1].Finish();
                currencyOverrides.RemoveAt(currencyOverrides.Count - 1);
            }
            lastAnimation = amount.StartCoinAnimation(UserInterfaceConstants.CurrencyAnimationSpeed);
            yield return RunFor(waitBetweenCoinAnimations);
        }
        if (lastAnimation != null) yield return lastAnimation.ToYieldInstruction();
        yield return Pause(waitBeforeFinish);
        // Marks the panel as complete, so that the sequence goes on.
        TapPanel();
    }

    /// <summary>Waits, unless the player has sped up the animation.</summary>
    IEnumerator Pause(float seconds)
    {
        for (float elapsed = 0; elapsed < seconds; elapsed += World.Time.Delta)
        {
            yield return null;
            if (speedMultiplier > 1) yield break;
        }
    }

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : PooledFactory<CoinRewardPanel>(instantiator, pool, poolRoot, Template, madeInAdvance: 0)
    {
        /// <param name="lenses">Lenses that keep the amounts out of the totals on the screen. The lens of the first currency comes last.</param>
        public CoinRewardPanel Create(List<Currency> currencies, List<IDestructibleLens> lenses)
        {
            var panel = Claim();
            panel.Transform.SetParent(null);
            panel.ConfigurePanel(currencies);
            panel.currencyOverrides = lenses;
            return panel;
        }
    }
}
