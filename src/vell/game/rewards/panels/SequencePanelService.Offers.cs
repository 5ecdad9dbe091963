using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Rewards;

// Opening crystals, the sales that make room for their contents, and offers to watch a video.
public sealed partial class SequencePanelService
{
    [Inject] readonly UnlockPanel.Factory unlockPanels = null!;
    [Inject] readonly SellItemPanel.Pool sellItemPanels = null!;
    [Inject] readonly RewardVideoPanel.Pool rewardVideoPanels = null!;

    /// <summary>
    /// Asks about each sale and previews the player's new totals, which count up or down instead of jumping. Sells nothing itself. Rejected at the first refusal.
    /// </summary>
    /// <param name="cost">The price that the player has to pay afterwards.</param>
    public IPromise RequestSell(Currency? cost, List<SellItemPanel.Config> requiredSells, IPanel? basePanel)
    {
        var completion = new Deferred();
        StartRoutine(AskToSell(cost, requiredSells, basePanel, completion));
        return completion;
    }

    IEnumerator AskToSell(Currency? cost, List<SellItemPanel.Config> requiredSells, IPanel? basePanel, Deferred completion)
    {
        var basePanelLens = basePanel?.RequestSequenceLens();
        var spentAmounts = new Dictionary<CurrencyType, int>();
        var previews = new List<IDestructibleLens>();
        try
        {
            if (cost != null)
            {
                spentAmounts[cost.Type] = cost.Amount;
                previews.Add(gameHud.RequestCurrencyDisplayLens(priority: 10, cost.Amount, cost.Type, jumpTo: false));
            }
            foreach (var sale in requiredSells)
            {
                var panel = sellItemPanels.Spawn(sale);
                var choice = panel.CompletionPromise;
                panel.SetActive(true, skipIn: false);
                yield return choice.ToYieldInstruction();
                panel.SetActive(false, skipIn: false);
                if (choice.IsRejected())
                {
                    completion.Reject(new InvalidOperationException("Failed to sell"));
                    break;
                }
                spentAmounts[sale.sellValue.Type] = spentAmounts.GetValueOrDefault(sale.sellValue.Type) - sale.sellValue.Amount;
                previews.FlushLenses();
                foreach (var (type, amount) in spentAmounts) previews.Add(gameHud.RequestCurrencyDisplayLens(priority: 1, amount, type, jumpTo: false));
            }
        }
        finally
        {
            previews.FlushLenses();
            basePanelLens?.Finish();
        }
        if (completion.IsPending()) completion.Resolve();
    }

    /// <summary>Opens the crystal on the screen once the server has responded, and then shows what was in it.</summary>
    /// <param name="spentCurrency">The amounts that the player has paid, so that they don't count as a loss.</param>
    /// <param name="currencyFreezes">Finished once other lenses keep the new amounts out of the totals.</param>
    public IPromise OpenLootSequence(
        SelectableLootWrapper crystal, List<IPromise<GameProfileModificationResponse>> responsePromises, List<Currency> spentCurrency,
        List<IDestructibleLens> currencyFreezes, IPanel? basePanel)
    {
        var completion = new Deferred();
        StartRoutine(OpenLoot(crystal, responsePromises, spentCurrency, currencyFreezes, basePanel, completion));
        return completion;
    }

    IEnumerator OpenLoot(
        SelectableLootWrapper crystal, List<IPromise<GameProfileModificationResponse>> responsePromises, List<Currency> spentCurrency,
        List<IDestructibleLens> currencyFreezes, IPanel? basePanel, Deferred completion)
    {
        yield return Deferred.When(responsePromises).ToYieldInstruction();
        var responses = responsePromises.Where(static promise => promise.IsResolved()).Select(static promise => promise.Result).ToList();
        if (responses.Count == 0)
        {
            currencyFreezes.FlushLenses();
            completion.Resolve();
            yield break;
        }
        var rewards = collectedRewards.Create(responses, spentCurrency);
        var basePanelLens = basePanel?.RequestSequenceLens();
        using var musicLens = SilenceMusic();
        try
        {
            var panel = unlockPanels.Create(crystal, rewards);
            panel.SetActive(true, skipIn: false);
            var currencyLenses = HideFromTotals(rewards.collectedCurrencyReward, jumpTo: false);
            currencyFreezes.FlushLenses();
            while (!panel.IsFullyActive || !panel.IsComplete) yield return null;
            panel.SetActive(false, skipIn: false);
            currencyLenses.FlushLenses();
            yield return DoRewardSequence(rewards, completion, skipWhiteFadeIn: false, visualizeCurrency: true, basePanel: null);
        }
        finally
        {
            currencyFreezes.FlushLenses();
            basePanelLens?.Finish();
            if (IsSceneAlive && completion.IsPending()) completion.Resolve();
        }
    }

    /// <summary>Resolves if the player wants to watch the video. The caller then shows it and grants the reward.</summary>
    /// <param name="amount">The amount, if the reward is a currency.</param>
    public IPromise RewardedVideoSequenceStandard(IPanel? basePanel, IUIItemResource reward, int amount = 0) =>
        OfferVideo(new() { RewardType = RewardedVideoPanelRewardType.STANDARD_REWARD, StandardReward = reward, Amount = amount }, basePanel?.RequestSequenceLens());

    /// <inheritdoc cref="RewardedVideoSequenceStandard"/>
    public IPromise RewardedVideoSequenceLootTimer(IPanel? basePanel, SelectableLootWrapper crystal, float timerDecrement) => OfferVideo(new()
    {
        RewardType = RewardedVideoPanelRewardType.TIMER_DECREMENT,
        StandardReward = crystal.LootInstance.LootBase,
        TimerProvider = crystal,
        TimerDecrement = timerDecrement,
    }, basePanel?.RequestSequenceLens());

    /// <inheritdoc cref="RewardedVideoSequenceStandard"/>
    public IPromise RewardedVideoSequenceBattleDoubler(SequencePanel? basePanel, List<Currency> collected) => OfferVideo(
        new() { RewardType = RewardedVideoPanelRewardType.BATTLE_DOUBLER, CollectedCurrency = collected },
        basePanel.IsAlive() ? basePanel.RequestHidden() : null);

    IPromise OfferVideo(RewardVideoPanel.Config offer, ILens? basePanelLens)
    {
        var choice = new Deferred();
        var panel = rewardVideoPanels.Spawn(offer with { ConfirmationPromise = choice });
        panel.SetActive(true, skipIn: false);
        choice.Always(() => basePanelLens?.Finish());
        StartRoutine(SilenceMusicUntil(choice));
        return choice;
    }

    /// <summary>Mutes the music until the player has chosen. It comes back even if the scene ends before that.</summary>
    IEnumerator SilenceMusicUntil(IPromise choice)
    {
        using var musicLens = SilenceMusic();
        yield return choice.ToYieldInstruction();
    }
}
