namespace Vell.Game.Menu;

/// <summary>Remembers, while scenes change, on which tab the menu shall open and what it is told.</summary>
public sealed class PendingMenuManager : VantrelInitializableBehaviour
{
    PendingFocus? focus;

    public bool HasPanelFocus => focus != null;

    /// <summary>The menu has been entered in this run.</summary>
    public bool IsLaunchFinished { get; set; }

    public void SetLaunchFinished() => IsLaunchFinished = true;

    public void SetFocus(NavigablePanelScriptable? setTo, IVantrelWrapper? withInstructions) => focus = new(setTo, withInstructions);

    public PendingFocus? TryConsumeFocus()
    {
        var consumed = focus;
        focus = null;
        return consumed;
    }
}

public sealed record PendingFocus(NavigablePanelScriptable? Panel, IVantrelWrapper? WithInstructions);
