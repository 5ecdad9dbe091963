using Kestra.Vantrel.Util.Lenses;
using Vell.Arena;

namespace Vell.Game.BattleUi;

/// <summary>Moves the board or all controls off the screen while it is enabled, to show more of the battlefield.</summary>
public sealed class FocusOnEnvironment : LensConfig
{
    [Authored] public HUDHideMode HideMode;
    [Inject] readonly CombatCameraFocusSystem cameraFocusSystem = null!;

    protected override Lens Request() => cameraFocusSystem.FocusOnEnvironment(HideMode);
}
