using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>A wish about the whole tray; the highest priority counts.</summary>
public sealed class NavTrayOverrideLens : Lens
{
    public int Priority { get; set; } = -1;
    public bool ShowTray { get; set; }
    public bool IsInteractable { get; set; }
}
