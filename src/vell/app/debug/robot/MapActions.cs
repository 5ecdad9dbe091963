using System.Collections;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// Plays on the star map for the robot: opens the next bout, or goes to the next planet if there is none.
/// Leaves the map after the last planet.
/// </summary>
sealed class MapActions(Robot robot)
{
    /// <summary>Returns the next action, or null if the robot has to wait.</summary>
    public IEnumerator? NextAction(Scene map)
    {
        if (robot.TapDialogueBox(1) is { } answer) return answer;
        var queue = map.Container.Resolve<VellWorldMapActionQueue>();
        if (queue.IsExecuting || queue.HasPending) return null;
        var panel = map.Container.Resolve<ProgressionMapPanel>();
        if (panel.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState)) return robot.TapIfUncovered(panel.battleButton, 1);
        var views = map.Container.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>();
        if (views.Count == 0) return null;
        var nextNode = views.FirstOrDefault(static view => view.Node is { State: WorldMapNodeState.UnlockedUnvisited or WorldMapNodeState.UnlockedVisited });
        if (nextNode != null) return robot.TapIfUncovered(nextNode, .5f);
        if (panel.ZoneIndicators.nextZoneIndicator.IsLocked) return robot.World.Scenes.Find<BackButton>(includeInactive: false) is { } back ? robot.TapIfUncovered(back.Button, 1.5f) : null;
        var drag = GetDragToNext();
        return robot.HitTest(drag[0]) == null ? Robot.Then(robot.Drag(drag), .5f) : null;
    }

    Vector2[] GetDragToNext()
    {
        var screen = robot.World.Screen;
        float y = screen.Height * .82f;
        return [new(screen.Width * .96f, y), new(screen.Width * .04f, y)];
    }
}
