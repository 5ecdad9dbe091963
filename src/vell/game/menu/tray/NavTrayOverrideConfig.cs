using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Decides while it is enabled whether the tray is visible and can be used. By default, it hides the tray.</summary>
public sealed class NavTrayOverrideConfig : LensConfig
{
    [Authored] public int Priority;
    [Authored] public bool ShowTray;
    [Authored] public bool IsInteractable;

    /// <summary>Lazy because screens may be created before the tray.</summary>
    [Inject] readonly Lazy<NavOverlay> navOverlay = null!;

    protected override Lens Request() => navOverlay.Value.RequestTray(Priority, ShowTray, IsInteractable);
}
