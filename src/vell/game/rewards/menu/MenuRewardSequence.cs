using System.Collections;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Rewards;

/// <summary>Shows the rewards of a server response in front of a menu screen.</summary>
public sealed class MenuRewardSequence : VantrelInitializableBehaviour
{
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly CollectedRewards.Factory collectedRewards = null!;
    [Inject] readonly GameHud gameHud = null!;

    IPanel? parentPanel;

    /// <summary>Resolves once all rewards were shown, or if the server refused and there is nothing to show.</summary>
    public IPromise ShowSequence(IPromise<GameProfileModificationResponse> modificationReceiptPromise)
    {
        var completion = new Deferred();
        StartRoutine(Show(modificationReceiptPromise, completion));
        return completion;
    }

    IEnumerator Show(IPromise<GameProfileModificationResponse> responsePromise, Deferred completion)
    {
        // Freezes the totals on the screen, which must not include the rewards before these are shown.
        List<IDestructibleLens> freezes = [.. Enum.GetValues<CurrencyType>().Select(gameHud.RequestCurrencyFreezeLens)];
        try
        {
            yield return responsePromise.ToYieldInstruction();
            if (responsePromise.IsResolved())
                StartRoutine(sequencePanelService.DoRewardSequence(
                    collectedRewards.Create([responsePromise.Result]), completion, skipWhiteFadeIn: true, visualizeCurrency: true, parentPanel));
            else completion.Resolve();
        }
        finally
        {
            // The sequence has started by now, and itself keeps the rewards out of the totals.
            freezes.FlushLenses();
        }
    }

    public sealed class Factory(Instantiator instantiator)
    {
        /// <param name="parentPanel">The panel that moves aside while the rewards are shown.</param>
        public MenuRewardSequence Create(IPanel? parentPanel)
        {
            var sequence = instantiator.AddComponent<MenuRewardSequence>(instantiator.CreateObject(nameof(MenuRewardSequence)));
            sequence.parentPanel = parentPanel;
            return sequence;
        }
    }
}
