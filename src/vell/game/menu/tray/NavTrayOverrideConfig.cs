using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>The wish of a screen about the tray holds while the screen is there.</summary>
public sealed class NavTrayOverrideConfig : LensConfig
{
    [Authored] public int Priority;
    [Authored] public bool ShowTray;
    [Authored] public bool IsInteractable;

    /// <summary>Screens may be made before the tray is.</summary>
    [Inject] readonly Lazy<NavOverlay> navOverlay = null!;

    protected override Lens Request() => navOverlay.Value.RequestTray(Priority, ShowTray, IsInteractable);
}
