using System.Collections;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>What the robot does on the star map: it goes to the bout that is due, and on to the next planet when there is none. After the last
/// one it leaves.</summary>
sealed class MapPlayer(Robot robot)
{
    /// <summary>Null: there is nothing to do but to wait.</summary>
    public IEnumerator? NextAction(Scene map)
    {
        if (robot.TapDialogueBox(1) is { } answer) return answer;
        var queue = map.Container.Resolve<VellWorldMapActionQueue>();
        if (queue.IsExecuting || queue.HasPending) return null;
        var panel = map.Container.Resolve<ProgressionMapPanel>();
        if (panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests)) return robot.TapIfUncovered(panel.battleButton, 1);
        var views = map.Container.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>();
        if (views.Count == 0) return null;
        var due = views.FirstOrDefault(static view => view.Node is { State: WorldMapNodeState.UnlockedUnvisited or WorldMapNodeState.UnlockedVisited });
        if (due != null) return robot.TapIfUncovered(due, .5f);
        if (panel.ZoneIndicators.nextZoneIndicator.IsLocked) return robot.World.Scenes.Find<BackButton>(includeInactive: false) is { } back ? robot.TapIfUncovered(back.Button, 1.5f) : null;
        var pull = GetDragToNext();
        return robot.HitTest(pull[0]) == null ? Robot.Then(robot.Drag(pull), .5f) : null;
    }

    Vector2[] GetDragToNext()
    {
        var screen = robot.World.Screen;
        float y = screen.Height * .82f;
        return [new(screen.Width * .96f, y), new(screen.Width * .04f, y)];
    }
}
