/*
 * Plays the round announcement by triggering an animator and then watching its states. While the
 * component is active, a change of the encounter info runs Announce, which calls StartRound if the
 * bout is in the match phase of a round. StartRound returns a promise, which a routine resolves
 * once the animator has gone through Shown to Hidden.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Announces each round.</summary>
public sealed class RoundStartUI : Component
{
    internal const string Starts = "Animate", Shown = "RoundStart", Hidden = "EmptyDefault";

    /// <summary>The sign that announces the round.</summary>
    [Authored] public SceneObject attackSprite = null!;
    [Authored] public Animator roundAnimator = null!;

    [Inject] readonly CombatSystem combatSystem = null!;

    /// <summary>Shows the announcement. The promise resolves when it is over.</summary>
    public IPromise StartRound()
    {
        attackSprite.SetActive(true);
        roundAnimator.SetTrigger(Starts);
        var completion = new Deferred();
        StartRoutine(WaitForEnd(completion));
        return completion;
    }

    protected override void Activated() => combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged += Announce;
    protected override void Deactivated() => combatSystem.CombatTurnManager.EncounterInfo.OnValueChanged -= Announce;

    void Announce()
    {
        if (combatSystem.CombatTurnManager.EncounterInfo.Current.BoutInfo is
            { BoutPhase: TorkCombatBoutPhase.Round, RoundInfo.Phase: TorkCombatRoundPhase.Match }) StartRound();
    }

    /// <summary>
    /// Waits for Shown first, because the animator may still be in Hidden just after the trigger,
    /// which would end the second wait at once.
    /// </summary>
    IEnumerator WaitForEnd(Deferred completion)
    {
        while (!roundAnimator.IsInState(Shown)) yield return null;
        while (!roundAnimator.IsInState(Hidden)) yield return null;
        completion.Resolve();
    }
}
