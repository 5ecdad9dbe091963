using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>
/// Shows the results of the player's actions on full screens, one after the other, in front of the current screen. If the scene ends, the sequences
/// end with it and their promises stay pending.
/// </summary>
public sealed partial class SequencePanelService : Component
{
    /// <summary>False as soon as the scene starts to unload.</summary>
    bool IsSceneAlive => IsActiveAndEnabled && Object.Scene is { IsLoaded: true };

    [Inject] readonly RewardPanel.Pool rewardPanels = null!;
    [Inject] readonly CoinRewardPanel.Factory coinPanels = null!;
    [Inject] readonly InventoryUI inventoryUI = null!;
    [Inject] readonly SelectableAlienWrapperFactory alienWrappers = null!;
    [Inject] readonly SelectableCharacterWrapperFactory characterWrappers = null!;
    [Inject] readonly BreadcrumbManager breadcrumbManager = null!;
    [Inject] readonly GameHud gameHud = null!;
    [Inject] readonly AudioPlayer audioPlayer = null!;
    [Inject] readonly CollectedRewards.Factory collectedRewards = null!;

    /// <summary>Shows each new item, then the sold ones, then the currencies. Resolves at the end.</summary>
    public IPromise RewardSequence(CollectedRewards rewards, IPanel? basePanel)
    {
        var completion = new Deferred();
        StartRoutine(DoRewardSequence(rewards, completion, skipWhiteFadeIn: true, visualizeCurrency: true, basePanel));
        return completion;
    }

    /// <summary>Does the same as <see cref="RewardSequence"/>, but as a part of the caller's own coroutine.</summary>
    /// <param name="skipWhiteFadeIn">False if the first screen must begin white, as after the flash of a bursting crystal.</param>
    public IEnumerator DoRewardSequence(
        CollectedRewards rewards, Deferred completion, bool skipWhiteFadeIn, bool visualizeCurrency, IPanel? basePanel)
    {
        // The list also contains spent currencies, as negative amounts. These aren't rewards.
        var currencies = visualizeCurrency ? rewards.collectedCurrencyReward.FindAll(static currency => currency.Amount > 0) : [];
        var currencyLenses = HideFromTotals(currencies, jumpTo: true);
        var basePanelLens = basePanel?.RequestSequenceLens();
        var sequence = new PanelSequence();
        try
        {
            var newItems = rewards.GetAllCollectedInstanceID().Select(inventoryUI.GetWrappedItem).OfType<MutableLens<ISelectableElement>>().ToList();
            var overrides = newItems.ConvertAll(element => breadcrumbManager.RequestOverrideLens(element.Data));
            for (int i = 0; i < newItems.Count; i++) yield return Reveal(sequence, newItems[i], overrides[i], skipWhiteFadeIn || i > 0, sold: false);
            foreach (var element in WrapSold(rewards)) yield return Reveal(sequence, element, toFinish: new(), skipWhiteFadeIn: true, sold: true);
            if (currencies.Count > 0) yield return sequence.Show(coinPanels.Create(currencies, currencyLenses));
        }
        finally
        {
            currencyLenses.FlushLenses();
            basePanelLens?.Finish();
            // The game must go on even if a screen has failed.
            if (IsSceneAlive)
            {
                sequence.End();
                completion.Resolve();
            }
        }
    }

    IEnumerator Reveal(PanelSequence sequence, MutableLens<ISelectableElement> element, Lens toFinish, bool skipWhiteFadeIn, bool sold)
    {
        yield return sequence.Show(rewardPanels.Spawn(new(element.Data, toFinish, skipWhiteFadeIn, sold)));
        element.Finish();
    }

    IEnumerable<MutableLens<ISelectableElement>> WrapSold(CollectedRewards rewards) =>
        rewards.soldTorkRewardItem.Select(alien => InventoryUI.WrapInLens(alienWrappers.Create(alien)))
            .Concat(rewards.soldCharacterRewardItem.Select(hero => InventoryUI.WrapInLens(characterWrappers.Create(hero))));

    /// <summary>Keeps the amounts out of the shown totals. The lens of the first currency is the last in the list.</summary>
    /// <param name="jumpTo">Whether the shown totals change at once instead of counting up or down.</param>
    List<IDestructibleLens> HideFromTotals(List<Currency> currencies, bool jumpTo)
    {
        var currencyLenses = new List<IDestructibleLens>();
        foreach (var currency in currencies) currencyLenses.Insert(0, gameHud.RequestCurrencyDisplayLens(priority: 3, currency.Amount, currency.Type, jumpTo));
        return currencyLenses;
    }

    FloatLens SilenceMusic()
    {
        var musicLens = audioPlayer.RequestBackgroudMusicVolLens();
        musicLens.Value = AudioMixerGroup.Silence;
        return musicLens;
    }
}
