using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Rewards;

/// <summary>
/// Shows the player what came of things: one full screen after the other, over the screen that is there. When the scene ends the rows
/// end with it, and their promises stay pending.
/// </summary>
public sealed partial class SequencePanelService : Component
{
    const float Silence = -80;

    /// <summary>False from the moment in which the scene begins to end.</summary>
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

    /// <summary>Everything new by itself, then what was sold, then the currencies. Resolves at the end.</summary>
    public IPromise RewardSequence(CollectedRewards rewards, IPanel? basePanel)
    {
        var ended = new Deferred();
        StartRoutine(DoRewardSequence(rewards, ended, skipWhiteFadeIn: true, visualizeCurrency: true, basePanel));
        return ended;
    }

    /// <summary>The same as a part of the caller's own routine.</summary>
    /// <param name="skipWhiteFadeIn">False where the screen is white already.</param>
    public IEnumerator DoRewardSequence(
        CollectedRewards rewards, Deferred ended, bool skipWhiteFadeIn, bool visualizeCurrency, IPanel? basePanel)
    {
        // What was spent is no reward, although it stands among the changes.
        var currencies = visualizeCurrency ? rewards.collectedCurrencyReward.FindAll(static currency => currency.Amount > 0) : [];
        var holds = HideFromTotals(currencies, jumpTo: true);
        var aside = basePanel?.RequestSequenceLens();
        var row = new PanelSequence();
        try
        {
            var fresh = rewards.GetAllCollectedInstanceID().Select(inventoryUI.GetWrappedItem).OfType<MutableLens<ISelectableElement>>().ToList();
            var overrides = fresh.ConvertAll(element => breadcrumbManager.RequestOverrideLens(element.Data));
            for (int i = 0; i < fresh.Count; i++) yield return Reveal(row, fresh[i], overrides[i], skipWhiteFadeIn || i > 0, sold: false);
            foreach (var element in WrapSold(rewards)) yield return Reveal(row, element, new(), skipWhiteFadeIn: true, sold: true);
            if (currencies.Count > 0) yield return row.Show(coinPanels.Create(currencies, holds));
        }
        finally
        {
            holds.FlushLenses();
            aside?.Finish();
            // Whatever went wrong with a screen, the game goes on.
            if (IsSceneAlive)
            {
                row.End();
                ended.Resolve();
            }
        }
    }

    IEnumerator Reveal(PanelSequence row, MutableLens<ISelectableElement> element, Lens toFinish, bool skipWhiteFadeIn, bool sold)
    {
        yield return row.Show(rewardPanels.Spawn(new(element.Data, toFinish, skipWhiteFadeIn, sold)));
        element.Finish();
    }

    IEnumerable<MutableLens<ISelectableElement>> WrapSold(CollectedRewards rewards) =>
        rewards.soldTorkRewardItem.Select(alien => InventoryUI.WrapInLens(alienWrappers.Create(alien)))
            .Concat(rewards.soldCharacterRewardItem.Select(hero => InventoryUI.WrapInLens(characterWrappers.Create(hero))));

    /// <summary>Keeps the amounts out of the shown totals. The lens of the first currency is the last in the list.</summary>
    List<IDestructibleLens> HideFromTotals(List<Currency> currencies, bool jumpTo)
    {
        var holds = new List<IDestructibleLens>();
        foreach (var currency in currencies) holds.Insert(0, gameHud.RequestCurrencyDisplayLens(3, currency.Amount, currency.Type, jumpTo));
        return holds;
    }

    FloatLens SilenceMusic()
    {
        var quiet = audioPlayer.RequestBackgroudMusicVolLens();
        quiet.Value = Silence;
        return quiet;
    }
}
