using System.Collections;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>What the robot does on the star map: it goes to the bout that is due, and on to the next planet when there is none.</summary>
sealed class MapPlayer(Robot robot)
{
    /// <summary>Null: there is nothing to do but to wait.</summary>
    public IEnumerator? NextAction(Scene map)
    {
        if (robot.Speech is { } speech) return Robot.Then(robot.Tap(speech), 1);
        var queue = map.Container.Resolve<VellWorldMapActionQueue>();
        if (queue.IsExecuting || queue.HasPending) return null;
        var panel = map.Container.Resolve<ProgressionMapPanel>();
        if (panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests)) return Robot.Then(robot.Tap(panel.battleButton), 1);
        var views = map.Container.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>();
        if (views.Count == 0) return null;
        var due = views.FirstOrDefault(static view => view.Node is { State: WorldMapNodeState.UnlockedUnvisited or WorldMapNodeState.UnlockedVisited });
        return due != null ? Robot.Then(robot.Tap(due), .5f) : Robot.Then(robot.Drag(PullToNext()), .5f);
    }

    Vector2[] PullToNext()
    {
        var screen = robot.World.Screen;
        float y = screen.Height * .86f;
        return [new(screen.Width * .96f, y), new(screen.Width * .04f, y)];
    }
}
