namespace Vell.Game.BattleUi;

/// <summary>Makes the board's camera draw a canvas.</summary>
public sealed class TileBacking : VantrelInitializableBehaviour
{
    [Inject] readonly MatchCameraProvider cameraProvider = null!;

    [Authored] public Canvas Canvas = null!;

    protected override void Initialized() => Canvas.Camera = cameraProvider.TileCamera;
}
