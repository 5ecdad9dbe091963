namespace Vell.Game.BattleUi;

/// <summary>Makes the board's camera draw any canvas. The background of the board is a <see cref="TileBackingUI"/>.</summary>
public sealed class TileBacking : VantrelInitializableBehaviour
{
    [Inject] readonly MatchCameraProvider cameraProvider = null!;

    [Authored] public Canvas Canvas = null!;

    protected override void Initialized() => Canvas.Camera = cameraProvider.TileCamera;
}
