namespace Vell.Game.BattleUi;

/// <summary>Provides the two cameras of the battle: one for the fighters and one for the board.</summary>
public sealed class MatchCameraProvider : Component
{
    [Authored] internal Camera combatCamera = null!, tileCamera = null!;
    [Authored] internal CameraIdentifier combatIdentifier = null!, tileIdentifier = null!;

    public CameraIdentifierService.IdentifierConfig CombatCameraConfig => field ??= new() { Camera = combatCamera, Identifier = combatIdentifier };
    public CameraIdentifierService.IdentifierConfig TileCameraConfig => field ??= new() { Camera = tileCamera, Identifier = tileIdentifier };
    public Camera CombatCamera => CombatCameraConfig.Camera;
    public Camera TileCamera => TileCameraConfig.Camera;
}
