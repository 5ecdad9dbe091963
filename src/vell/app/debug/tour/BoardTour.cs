/*
 * Photographs the board in three states, reached by touching the scene's own buttons through the
 * robot. The steps build on each other, so their order decides what the pictures show.
 */
using System.Collections;
using Vell.Game.Board;

namespace Vell.App.Debug;

/// <summary>Takes pictures of the full board, and of the trials above it.</summary>
public static class BoardTour
{
    public static TourStop Stop { get; } = new(BoardScene.Name, Run);

    static IEnumerator Run(Scene scene, ScreenPhotos photos)
    {
        yield return new WaitRealSeconds(2);
        yield return photos.Take("board");

        var robot = scene.World.Container.Resolve<Robot>();
        var buttons = scene.Find<BoardPlayground>()!.Object;
        yield return robot.Tap(buttons.Transform.Find("Fingers")!.Object.Get<Button>()!);
        var dragField = Robot.PixelOrDefault(buttons.Transform.Find("Stone")!.Object.Get<DragDispatcher>()!);
        // Drags between two screen points, relative to where the field is: from (300, 500) the
        // drag ends at (240, 380).
        yield return robot.Drag([dragField, dragField - new Vector2(60, 120)]);
        yield return photos.Take("board_fingers");

        yield return robot.Tap(buttons.Transform.Find("Bubbles")!.Object.Get<Button>()!);
        yield return robot.Tap(buttons.Transform.Find("Lock")!.Object.Get<Button>()!);
        yield return new WaitRealSeconds(.5f);
        yield return photos.Take("board_bubbles");
    }
}
