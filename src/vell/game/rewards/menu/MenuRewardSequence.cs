using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Rewards;

/// <summary>Shows over a screen of the menu what an answer of the server has brought.</summary>
public sealed class MenuRewardSequence : VantrelInitializableBehaviour
{
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly CollectedRewards.Factory collectedRewards = null!;
    [Inject] readonly GameHud gameHud = null!;

    IPanel? parentPanel;

    /// <summary>Resolves when everything was shown, and also when the server refused: then there is nothing to show.</summary>
    public IPromise ShowSequence(IPromise<GameProfileModificationResponse> modificationReceiptPromise)
    {
        var ended = new Deferred();
        StartRoutine(Show(modificationReceiptPromise, ended));
        return ended;
    }

    IEnumerator Show(IPromise<GameProfileModificationResponse> receipt, Deferred ended)
    {
        // What the answer brings must not be in the totals before it is shown.
        List<IDestructibleLens> freezes = [.. Enum.GetValues<CurrencyType>().Select(gameHud.RequestCurrencyFreezeLens)];
        try
        {
            yield return receipt.ToYieldInstruction();
            if (receipt.IsResolved())
                StartRoutine(sequencePanelService.DoRewardSequence(
                    collectedRewards.Create([receipt.Result]), ended, skipWhiteFadeIn: true, visualizeCurrency: true, parentPanel));
            else ended.Resolve();
        }
        finally
        {
            freezes.FlushLenses();
        }
    }

    public sealed class Factory(Instantiator instantiator)
    {
        /// <param name="parentPanel">Makes room while the rewards show.</param>
        public MenuRewardSequence Create(IPanel? parentPanel)
        {
            var made = instantiator.AddComponent<MenuRewardSequence>(instantiator.CreateObject(nameof(MenuRewardSequence)));
            made.parentPanel = parentPanel;
            return made;
        }
    }
}
