using Vell.Game.Dialogue;

namespace Vell.Game.Scripting;

/// <summary>Begins a conversation, and tells when it is over, unless it ends because the scene does.</summary>
public sealed class OnActionTriggerDialogue : Component, IActionResponder
{
    [Authored] internal string dialogueKey = "";
    [Authored] internal BaseDispatcher? OnFinish;
    [Inject] readonly VellDialogService dialogService = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => dialogService.StartDialog(dialogueKey, allowEnvironmentBg: true).HasFinished.Always(() =>
    {
        if (Object.Scene is { IsLoaded: true }) OnFinish.IfAlive()?.Dispatch();
    });
}
