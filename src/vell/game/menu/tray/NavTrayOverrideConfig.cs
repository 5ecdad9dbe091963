using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Shows, hides or disables the tray while this component is enabled.</summary>
public sealed class NavTrayOverrideConfig : LensConfig
{
    [Authored] public int Priority;
    [Authored] public bool ShowTray;
    [Authored] public bool IsInteractable;

    /// <summary>Lazy because screens may be created before the tray.</summary>
    [Inject] readonly Lazy<NavOverlay> navOverlay = null!;

    protected override Lens Request() => navOverlay.Value.RequestTray(Priority, ShowTray, IsInteractable);
}
