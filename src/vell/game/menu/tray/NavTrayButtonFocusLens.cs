using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Asks that one button of the tray stands out, or none of them; the highest priority counts.</summary>
public sealed class NavTrayButtonFocusLens : Lens
{
    public int Priority { get; set; }
    public NavigablePanelScriptable? Target { get; set; }
}
