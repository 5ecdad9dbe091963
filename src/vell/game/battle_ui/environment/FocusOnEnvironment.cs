using Kestra.Vantrel.Util.Lenses;
using Vell.Arena;

namespace Vell.Game.BattleUi;

/// <summary>While this is enabled, the board or all controls are out of the way, to show more of the battlefield.</summary>
public sealed class FocusOnEnvironment : LensConfig
{
    [Authored] public HUDHideMode HideMode;
    [Inject] readonly CombatCameraFocusSystem cameraFocusSystem = null!;

    protected override Lens Request() => cameraFocusSystem.FocusOnEnvironment(HideMode);
}
