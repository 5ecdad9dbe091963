using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>Shows the outcome of a battle: the result panel, then each new thing on a screen of its own.</summary>
public sealed class CombatShowRewardSequence : VantrelInitializableBehaviour
{
    [Inject] readonly BattleResultPanel.Factory victoryPanelFactory = null!;
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly CollectedRewards.Factory collectedRewards = null!;
    [Inject] readonly DefeatRewardVideo defeatRewardVideo = null!;

    /// <summary>Starts when the server has responded or can't be reached. The promise resolves at the end.</summary>
    public IPromise ShowSequence(
        bool isWin, EncounterResult combatResults, IPromise<GameProfileModificationResponse> modificationReceiptPromise)
    {
        var completion = new Deferred();
        StartRoutine(BattleResultSequence(isWin, combatResults, modificationReceiptPromise, completion));
        return completion;
    }

    IEnumerator BattleResultSequence(
        bool isWin, EncounterResult combatResults, IPromise<GameProfileModificationResponse> response, Deferred completion)
    {
        while (response.IsPending()) yield return null;
        List<GameProfileModificationResponse> responses = response.IsResolved() ? [response.Result] : [];
        var rewards = collectedRewards.Create(responses);
        var panel = victoryPanelFactory.Create(isWin, rewards, combatResults);
        panel.SetActive(true, skipIn: false);
        while (!panel.IsComplete) yield return null;
        if (!isWin)
        {
            yield return defeatRewardVideo.Offer(responses);
            rewards = collectedRewards.Create(responses);
        }
        // After a win, the result panel has already shown the currencies.
        yield return sequencePanelService.DoRewardSequence(rewards, completion, skipWhiteFadeIn: true, visualizeCurrency: !isWin, basePanel: null);
    }

    public sealed class Factory : Factory<CombatShowRewardSequence>;
}
