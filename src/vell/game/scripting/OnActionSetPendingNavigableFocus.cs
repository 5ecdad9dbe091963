using Vell.Game.Menu;

namespace Vell.Game.Scripting;

/// <summary>The menu opens on this tab next time.</summary>
public sealed class OnActionSetPendingNavigableFocus : Component, IActionResponder
{
    [Authored] internal NavigablePanelScriptable setTo = null!;
    [Inject] readonly PendingMenuManager pendingNavigableManager = null!;

    public void DispatchEvent(IVantrelWrapper? provider) => pendingNavigableManager.SetFocus(setTo, null);
}
