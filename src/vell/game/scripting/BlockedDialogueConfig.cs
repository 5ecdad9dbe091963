using Kestra.Vantrel.Dialog;
using Vell.Game.Dialogue;

namespace Vell.Game.Scripting;

/// <summary>Starts a dialogue when it is enabled, and ends it at the latest when it is disabled.</summary>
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
