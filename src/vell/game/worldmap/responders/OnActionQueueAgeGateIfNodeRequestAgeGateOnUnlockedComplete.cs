/*
 * Opens the age gate as a step of the map's queue. Run starts a coroutine and returns a promise,
 * which the coroutine resolves after the modal has closed. Meanwhile an input lens lets the player
 * use the modal.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

/// <summary>Asks for the player's birthday after the nodes that require this, unless it is known already.</summary>
public sealed class OnActionQueueAgeGateIfNodeRequestAgeGateOnUnlockedComplete : QueueableStep
{
    [Inject] readonly VellNodeView encounterNodeView = null!;
    [Inject] readonly VellWorldMapActionQueue rootActionQueue = null!;
    [Inject] readonly AgeGateModal.Factory factory = null!;
    [Inject] readonly AgeGateProfileInterface ageGateProfileInterface = null!;

    protected override string Label => "ageGate";
    protected override bool IsWanted => !ageGateProfileInterface.UserHasAnsweredAgeGate
        && encounterNodeView.Node is VellMapNodeEncounter { EncounterData.RequestAgeGateOnUnlockedCompleted: true };

    protected override IPromise Run()
    {
        if (!CanRun) return Done;
        var modalClosed = new Deferred();
        StartRoutine(Ask(modalClosed));
        return modalClosed;
    }

    IEnumerator Ask(Deferred modalClosed)
    {
        // The lens ends before the promise resolves, so input is blocked again by the time the
        // queue goes on.
        using (rootActionQueue.RequestInputLens())
        {
            var modal = factory.Create();
            while (modal.IsAlive() && !modal.ModalFullyClosed.Current) yield return null;
        }
        modalClosed.Resolve();
    }
}
