/*
 * Runs a dialogue as a step of the map's queue, which waits until it has finished.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Dialogue;

namespace Vell.Game.WorldMap;

/// <summary>Starts the dialogue of a node that has been unlocked, if it has one.</summary>
public sealed class OnActionQueueEncounterUnlockedDialogue : QueueableStep
{
    [Inject] readonly VellDialogService dialogueService = null!;
    [Inject] readonly VellNodeView encounterNodeView = null!;
    [Inject] readonly VellWorldMapActionQueue rootActionQueue = null!;

    protected override string Label => "dialogue";
    protected override bool IsWanted => DialogId.Length > 0;

    /// <summary>
    /// Empty for nodes that aren't encounters too, so IsWanted is false for them.
    /// </summary>
    string DialogId => (encounterNodeView.Node as VellMapNodeEncounter)?.EncounterData.NodeUnlockedDialogId ?? "";

    protected override IPromise Run()
    {
        var inputLens = rootActionQueue.RequestInputLens();
        // The lens must end with the dialogue, or input would stay open while later steps run.
        return dialogueService.StartDialog(DialogId, allowEnvironmentBg: true).HasFinished.Always(inputLens.Finish);
    }
}
