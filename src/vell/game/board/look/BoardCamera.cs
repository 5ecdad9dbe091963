using Vell.Game.Services;

namespace Vell.Game.Board;

/// <summary>Beside a camera: keeps the battle's board at its place on the screen, in the size it is drawn for.</summary>
[CallbackOrder(Late = 300)]
public sealed class BoardCamera : Component
{
    // In units of a drawn screen.
    const float CellSize = 148, CentreAboveBottom = 483;

    [Inject] readonly MatchGridManager board = null!;
    [InjectOptional] readonly ContrainResolutionByAspectRatioConfig? limit;

    protected override void LateFrame()
    {
        var camera = Get<Camera>()!;
        // Lower screens show it smaller, higher ones with more room around it.
        var (usable, pixels) = (SafeAreaController.Usable(World, limit), World.Screen.PixelsPerUnit);
        float height = World.Screen.CanvasHeight, share = usable.Height / pixels / ScreenInfo.ReferenceHeight;
        float unit = board.spacing / CellSize / MathF.Min(1, share);
        camera.OrthographicSize = height / 2 * unit;
        Transform.Position = board.Transform.Position + new Vector3(0, (height / 2 - usable.Y / pixels - CentreAboveBottom * share) * unit, -10);
    }
}
