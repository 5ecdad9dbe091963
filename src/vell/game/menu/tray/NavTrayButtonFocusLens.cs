using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A request to make one button of the tray stand out, or none. The highest priority decides.</summary>
public sealed class NavTrayButtonFocusLens : Lens
{
    public int Priority { get; set; }
    public NavigablePanelScriptable? Target { get; set; }
}
