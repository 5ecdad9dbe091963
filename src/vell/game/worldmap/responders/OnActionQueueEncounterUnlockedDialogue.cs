using Kestra.Vantrel.Util.Promise;
using Vell.Game.Dialogue;

namespace Vell.Game.WorldMap;

/// <summary>What is said when a node opens, if anything.</summary>
public sealed class OnActionQueueEncounterUnlockedDialogue : QueueableStep
{
    [Inject] readonly VellDialogService dialogueService = null!;
    [Inject] readonly VellNodeView encounterNodeView = null!;
    [Inject] readonly VellWorldMapActionQueue rootActionQueue = null!;

    protected override string Label => "dialogue";
    protected override bool IsWanted => DialogId.Length > 0;

    string DialogId => (encounterNodeView.Node as VellMapNodeEncounter)?.EncounterData.NodeUnlockedDialogId ?? "";

    protected override IPromise Run()
    {
        var answer = rootActionQueue.RequestInputLens();
        return dialogueService.StartDialog(DialogId, allowEnvironmentBg: true).HasFinished.Always(answer.Finish);
    }
}
