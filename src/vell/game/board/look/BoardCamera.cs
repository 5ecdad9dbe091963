using Vell.Game.Services;

namespace Vell.Game.Board;

/// <summary>Belongs on a camera. Keeps the battle's board at its place on the screen, in the size for which it is drawn.</summary>
[CallbackOrder(Late = 300)]
public sealed class BoardCamera : Component
{
    /// <summary>In units of the canvas: the size of a cell, and the distance of the board's centre from the lower edge of the screen.</summary>
    const float CellSize = 148, CentreAboveBottom = 483;

    [Inject] readonly MatchGridManager board = null!;
    [InjectOptional] readonly ContrainResolutionByAspectRatioConfig? limit;

    protected override void LateFrame()
    {
        var camera = Get<Camera>()!;
        // Low screens show the board smaller, high ones show more room around it.
        var (usableArea, pixels) = (SafeAreaController.GetUsableArea(World, limit), World.Screen.PixelsPerUnit);
        float height = World.Screen.CanvasHeight, heightFraction = usableArea.Height / pixels / ScreenInfo.ReferenceHeight;
        float unit = board.spacing / CellSize / MathF.Min(1, heightFraction);
        camera.OrthographicSize = height / 2 * unit;
        Transform.Position = board.Transform.Position + new Vector3(0, (height / 2 - usableArea.Y / pixels - CentreAboveBottom * heightFraction) * unit, -10);
    }
}
