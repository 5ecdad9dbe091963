using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Rewards;

// Crystals that open, the sales that make room for them, and offers to watch a video.
public sealed partial class SequencePanelService
{
    [Inject] readonly UnlockPanel.Factory unlockPanels = null!;
    [Inject] readonly SellItemPanel.Pool sellItemPanels = null!;
    [Inject] readonly RewardVideoPanel.Pool rewardVideoPanels = null!;

    /// <summary>
    /// Asks about each sale and shows what the player would then have; sells nothing itself. Rejected with the first refusal.
    /// </summary>
    /// <param name="cost">What is to be paid afterwards.</param>
    public IPromise RequestSell(Currency? cost, List<SellItemPanel.Config> requiredSells, IPanel? basePanel)
    {
        var answer = new Deferred();
        StartRoutine(AskToSell(cost, requiredSells, basePanel, answer));
        return answer;
    }

    IEnumerator AskToSell(Currency? cost, List<SellItemPanel.Config> requiredSells, IPanel? basePanel, Deferred answer)
    {
        var aside = basePanel?.RequestSequenceLens();
        var spent = new Dictionary<CurrencyType, int>();
        var previews = new List<IDestructibleLens>();
        try
        {
            if (cost != null)
            {
                spent[cost.Type] = cost.Amount;
                previews.Add(gameHud.RequestCurrencyDisplayLens(10, cost.Amount, cost.Type, jumpTo: false));
            }
            foreach (var sale in requiredSells)
            {
                var panel = sellItemPanels.Spawn(sale);
                var choice = panel.CompletionPromise;
                panel.SetActive(true, false);
                yield return choice.ToYieldInstruction();
                panel.SetActive(false, false);
                if (choice.IsRejected())
                {
                    answer.Reject(new InvalidOperationException("Failed to sell"));
                    break;
                }
                spent[sale.sellValue.Type] = spent.GetValueOrDefault(sale.sellValue.Type) - sale.sellValue.Amount;
                previews.FlushLenses();
                foreach (var (type, amount) in spent) previews.Add(gameHud.RequestCurrencyDisplayLens(1, amount, type, jumpTo: false));
            }
        }
        finally
        {
            previews.FlushLenses();
            aside?.Finish();
        }
        if (answer.IsPending()) answer.Resolve();
    }

    /// <summary>Opens the crystal on the screen once the server has answered, and then shows what was in it.</summary>
    /// <param name="spentCurrency">What was paid, so that it does not count as a loss.</param>
    /// <param name="currencyFreezes">Finished when the amounts are held back instead.</param>
    public IPromise OpenLootSequence(
        SelectableLootWrapper lootBox, List<IPromise<GameProfileModificationResponse>> receipts, List<Currency> spentCurrency,
        List<IDestructibleLens> currencyFreezes, IPanel? basePanel)
    {
        var ended = new Deferred();
        StartRoutine(Open(lootBox, receipts, spentCurrency, currencyFreezes, basePanel, ended));
        return ended;
    }

    IEnumerator Open(
        SelectableLootWrapper lootBox, List<IPromise<GameProfileModificationResponse>> receipts, List<Currency> spentCurrency,
        List<IDestructibleLens> currencyFreezes, IPanel? basePanel, Deferred ended)
    {
        yield return Deferred.When(receipts).ToYieldInstruction();
        var answers = receipts.Where(static receipt => receipt.IsResolved()).Select(static receipt => receipt.Result).ToList();
        if (answers.Count == 0)
        {
            currencyFreezes.FlushLenses();
            ended.Resolve();
            yield break;
        }
        var rewards = collectedRewards.Create(answers, spentCurrency);
        var aside = basePanel?.RequestSequenceLens();
        using var quiet = SilenceMusic();
        try
        {
            var panel = unlockPanels.Create(lootBox, rewards);
            panel.SetActive(true, false);
            var holds = HideFromTotals(rewards.collectedCurrencyReward, jumpTo: false);
            currencyFreezes.FlushLenses();
            while (!panel.IsFullyActive || !panel.IsComplete) yield return null;
            panel.SetActive(false, false);
            holds.FlushLenses();
            yield return DoRewardSequence(rewards, ended, skipWhiteFadeIn: false, visualizeCurrency: true, basePanel: null);
        }
        finally
        {
            currencyFreezes.FlushLenses();
            aside?.Finish();
            if (IsSceneAlive && ended.IsPending()) ended.Resolve();
        }
    }

    /// <summary>Resolves when the player wants to watch; the caller then shows the video and gives the reward.</summary>
    /// <param name="amount">Of a currency.</param>
    public IPromise RewardedVideoSequenceStandard(IPanel? basePanel, IUIItemResource reward, int amount = 0) =>
        Offer(new() { RewardType = RewardedVideoPanelRewardType.STANDARD_REWARD, StandardReward = reward, Amount = amount }, basePanel?.RequestSequenceLens());

    /// <inheritdoc cref="RewardedVideoSequenceStandard"/>
    public IPromise RewardedVideoSequenceLootTimer(IPanel? basePanel, SelectableLootWrapper lootBox, float timerDecrement) => Offer(new()
    {
        RewardType = RewardedVideoPanelRewardType.TIMER_DECREMENT,
        StandardReward = lootBox.LootInstance.LootBase,
        TimerProvider = lootBox,
        TimerDecrement = timerDecrement,
    }, basePanel?.RequestSequenceLens());

    /// <inheritdoc cref="RewardedVideoSequenceStandard"/>
    public IPromise RewardedVideoSequenceBattleDoubler(SequencePanel? basePanel, List<Currency> collected) => Offer(
        new() { RewardType = RewardedVideoPanelRewardType.BATTLE_DOUBLER, CollectedCurrency = collected },
        basePanel.IsAlive() ? basePanel.RequestHidden() : null);

    IPromise Offer(RewardVideoPanel.Config offer, ILens? aside)
    {
        var choice = new Deferred();
        var panel = rewardVideoPanels.Spawn(offer with { ConfirmationPromise = choice });
        panel.SetActive(true, false);
        choice.Always(() => aside?.Finish());
        StartRoutine(SilenceMusicUntil(choice));
        return choice;
    }

    /// <summary>The music comes back even when the scene ends before the player has chosen.</summary>
    IEnumerator SilenceMusicUntil(IPromise choice)
    {
        using var quiet = SilenceMusic();
        yield return choice.ToYieldInstruction();
    }
}
