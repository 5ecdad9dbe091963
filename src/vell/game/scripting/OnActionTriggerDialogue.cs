using Vell.Game.Dialogue;

namespace Vell.Game.Scripting;

/// <summary>Begins a conversation, and tells when it is over.</summary>
public sealed class OnActionTriggerDialogue : Component, IActionResponder
{
    [Authored] internal string dialogueKey = "";
    [Authored] internal BaseDispatcher? OnFinish;
    [Inject] readonly VellDialogService dialogService = null!;

    public void DispatchEvent(IVantrelWrapper? provider) =>
        dialogService.StartDialog(dialogueKey, allowEnvironmentBg: true).HasFinished.Always(() => OnFinish.IfAlive()?.Dispatch());
}
