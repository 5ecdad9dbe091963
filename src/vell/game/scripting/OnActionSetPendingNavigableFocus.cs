using Vell.Game.Menu;

namespace Vell.Game.Scripting;

/// <summary>Makes the menu open on this tab the next time.</summary>
public sealed class OnActionSetPendingNavigableFocus : Component, IActionResponder
{
    [Authored] internal NavigablePanelScriptable setTo = null!;
    [Inject] readonly PendingMenuManager pendingNavigableManager = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => pendingNavigableManager.SetFocus(setTo, instructions: null);
}
