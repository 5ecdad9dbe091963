using Kestra.Vantrel.Dialog;
using Vell.Game.Dialogue;

namespace Vell.Game.Scripting;

/// <summary>A conversation that lasts as long as this object is enabled, at most.</summary>
public sealed class BlockedDialogueConfig : VantrelInitializableBehaviour
{
    [Authored] internal string dialogueKey = "";
    [Inject] readonly VellDialogService dialogueService = null!;

    IPendingDialog? activeDialogue;

    protected override void Activated()
    {
        base.Activated();
        End();
        activeDialogue = dialogueService.StartDialog(dialogueKey, allowEnvironmentBg: true);
    }

    protected override void Deactivated() => End();

    void End()
    {
        if (activeDialogue?.HasFinished.IsPending() == true) activeDialogue.RequestFinish();
    }
}
