using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.BattleUi;

/// <summary>What the player sees of a battle's outcome: the result panel, then everything new by itself.</summary>
public sealed class CombatShowRewardSequence : VantrelInitializableBehaviour
{
    [Inject] readonly BattleResultPanel.Factory victoryPanelFactory = null!;
    [Inject] readonly SequencePanelService sequencePanelService = null!;
    [Inject] readonly CollectedRewards.Factory collectedRewards = null!;
    [Inject] readonly DefeatRewardVideo defeatRewardVideo = null!;

    /// <summary>Begins when the server has answered, or can't be reached; resolves at the end.</summary>
    public IPromise ShowSequence(
        bool isWin, EncounterResult combatResults, IPromise<GameProfileModificationResponse> modificationReceiptPromise)
    {
        var ended = new Deferred();
        StartRoutine(BattleResultSequence(isWin, combatResults, modificationReceiptPromise, ended));
        return ended;
    }

    IEnumerator BattleResultSequence(
        bool isWin, EncounterResult combatResults, IPromise<GameProfileModificationResponse> receipt, Deferred ended)
    {
        while (receipt.IsPending()) yield return null;
        List<GameProfileModificationResponse> receipts = receipt.IsResolved() ? [receipt.Result] : [];
        var rewards = collectedRewards.Create(receipts);
        var panel = victoryPanelFactory.Create(isWin, rewards, combatResults);
        panel.SetActive(true, skipIn: false);
        while (!panel.IsComplete) yield return null;
        if (!isWin)
        {
            yield return defeatRewardVideo.Offer(receipts);
            rewards = collectedRewards.Create(receipts);
        }
        // The result panel has shown what a win brings.
        yield return sequencePanelService.DoRewardSequence(rewards, ended, skipWhiteFadeIn: true, visualizeCurrency: !isWin, basePanel: null);
    }

    public sealed class Factory : Factory<CombatShowRewardSequence>;
}
