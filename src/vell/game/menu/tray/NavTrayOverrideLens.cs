using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A request to show, hide or disable the whole tray. The highest priority decides.</summary>
public sealed class NavTrayOverrideLens : Lens
{
    public int Priority { get; set; } = -1;
    public bool ShowTray { get; set; }
    public bool IsInteractable { get; set; }
}
