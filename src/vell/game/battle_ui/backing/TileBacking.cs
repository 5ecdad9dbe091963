namespace Vell.Game.BattleUi;

/// <summary>Has the canvas beside it shown by the board's camera.</summary>
public sealed class TileBacking : VantrelInitializableBehaviour
{
    [Inject] readonly MatchCameraProvider cameraProvider = null!;

    [Authored] public Canvas Canvas = null!;

    protected override void Initialized() => Canvas.Camera = cameraProvider.TileCamera;
}
