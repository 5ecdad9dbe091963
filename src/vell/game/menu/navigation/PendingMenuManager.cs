namespace Vell.Game.Menu;

/// <summary>Remembers, while scenes change, which tab the menu should open and with which instructions.</summary>
public sealed class PendingMenuManager : VantrelInitializableBehaviour
{
    PendingFocus? focus;

    public bool HasPanelFocus => focus != null;

    /// <summary>Whether the menu has been entered since the game was started.</summary>
    public bool IsLaunchFinished { get; set; }

    public void SetLaunchFinished() => IsLaunchFinished = true;

    public void SetFocus(NavigablePanelScriptable? panel, IVantrelWrapper? instructions) => focus = new(panel, instructions);

    public PendingFocus? TryConsumeFocus()
    {
        var pendingFocus = focus;
        focus = null;
        return pendingFocus;
    }
}

/// <param name="Panel">Null for the first tab.</param>
public sealed record PendingFocus(NavigablePanelScriptable? Panel, IVantrelWrapper? WithInstructions);
