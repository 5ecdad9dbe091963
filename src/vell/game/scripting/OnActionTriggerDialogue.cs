using Vell.Game.Dialogue;

namespace Vell.Game.Scripting;

/// <summary>Starts a dialogue, and dispatches <see cref="OnFinish"/> when it is over, unless the scene has been unloaded.</summary>
public sealed class OnActionTriggerDialogue : Component, IActionResponder
{
    [Authored] internal string dialogueKey = "";
    [Authored] internal BaseDispatcher? OnFinish;
    [Inject] readonly VellDialogService dialogService = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => dialogService.StartDialog(dialogueKey, allowEnvironmentBg: true).HasFinished.Always(() =>
    {
        if (Object.Scene is { IsLoaded: true }) OnFinish.IfAlive()?.Dispatch();
    });
}
