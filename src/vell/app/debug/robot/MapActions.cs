using System.Collections;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// Chooses what the robot does on the star map: it opens the next bout, or goes to the next planet if there is none.
/// It leaves the map after the last planet.
/// </summary>
sealed class MapActions(Robot robot)
{
    /// <summary>Returns the next action, or null if the robot has to wait.</summary>
    public IEnumerator? NextAction(Scene map)
    {
        if (robot.TapDialogueBox(restSeconds: 1) is { } dialogueTap) return dialogueTap;
        var queue = map.Container.Resolve<VellWorldMapActionQueue>();
        if (queue.IsExecuting || queue.HasPending) return null;
        var panel = map.Container.Resolve<ProgressionMapPanel>();
        // A tap on a node has opened the panel with its bout.
        if (panel.PanelAnimator.IsInState(ProgressionMapPanel.RaisedState)) return robot.TapIfUncovered(panel.battleButton, 1);
        var views = map.Container.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>();
        if (views.Count == 0) return null;
        var nextNode = views.FirstOrDefault(static view => view.Node is { State: WorldMapNodeState.UnlockedUnvisited or WorldMapNodeState.UnlockedVisited });
        if (nextNode != null) return robot.TapIfUncovered(nextNode, .5f);
        if (panel.ZoneIndicators.nextZoneIndicator.IsLocked) return robot.World.Scenes.Find<BackButton>(includeInactive: false) is { } back ? robot.TapIfUncovered(back.Button, 1.5f) : null;
        var drag = GetDragToNextPlanet();
        // An object in front of the map would take the drag.
        return robot.HitTest(drag[0]) == null ? Robot.RunAndRest(robot.Drag(drag), .5f) : null;
    }

    /// <summary>Returns the start and the end of a swipe from the right edge of the screen to the left edge.</summary>
    Vector2[] GetDragToNextPlanet()
    {
        var screen = robot.World.Screen;
        float y = screen.Height * .82f;
        return [new(screen.Width * .96f, y), new(screen.Width * .04f, y)];
    }
}
