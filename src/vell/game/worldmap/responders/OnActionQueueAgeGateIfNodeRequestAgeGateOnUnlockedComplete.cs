using System.Collections;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Profile;

namespace Vell.Game.WorldMap;

/// <summary>Asks for the player's birthday, once, after the nodes that say so.</summary>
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
        var closed = new Deferred();
        StartRoutine(Ask(closed));
        return closed;
    }

    IEnumerator Ask(Deferred closed)
    {
        using (rootActionQueue.RequestInputLens())
        {
            var modal = factory.Create();
            while (modal.IsAlive() && !modal.ModalFullyClosed.Current) yield return null;
        }
        closed.Resolve();
    }
}
