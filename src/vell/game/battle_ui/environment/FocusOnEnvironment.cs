using Kestra.Vantrel.Util.Lenses;
using Vell.Arena;

namespace Vell.Game.BattleUi;

/// <summary>Clears the view of the battlefield while it is enabled.</summary>
public sealed class FocusOnEnvironment : LensConfig
{
    [Authored] public HUDHideMode HideMode;
    [Inject] readonly CombatCameraFocusSystem cameraFocusSystem = null!;

    protected override Lens Request() => cameraFocusSystem.FocusOnEnvironment(HideMode);
}
