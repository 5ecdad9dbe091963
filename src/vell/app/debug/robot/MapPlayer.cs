using System.Collections;
using Kestra.Vantrel.Dialog;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>What the robot does on the star map: it goes to the bout that is due, and on to the next planet when there is none.</summary>
sealed class MapPlayer(Robot robot)
{
    /// <summary>Null: there is nothing to do but to wait.</summary>
    public IEnumerator? NextAction(Scene map)
    {
        if (map.Find<DialogShowHide>(includeInactive: false) is { Group.BlocksRaycasts: true } speech) return Robot.Then(robot.Tap(speech), 1);
        if (map.Find<AgeGateModal>(includeInactive: false) is { ModalFullyOpen: true } birthday) return TellBirthday(birthday);
        var queue = map.Container.Resolve<VellWorldMapActionQueue>();
        if (queue.IsExecuting || queue.HasPending) return null;
        var panel = map.Container.Resolve<ProgressionMapPanel>();
        if (panel.PanelAnimator.IsInState(ProgressionMapPanel.Rests)) return Robot.Then(robot.Tap(panel.battleButton), 1);
        var views = map.Container.Resolve<ProgressionMapArea>().Object.GetAllInChildren<VellNodeViewEncounter>();
        if (views.Count == 0) return null;
        var due = views.FirstOrDefault(static view => view.Node is { State: WorldMapNodeState.UnlockedUnvisited or WorldMapNodeState.UnlockedVisited });
        return due != null ? Robot.Then(robot.Tap(due), .5f) : Robot.Then(robot.Drag(PullToNext()), .5f);
    }

    /// <summary>Some day a few turns of the year's wheel ago.</summary>
    IEnumerator TellBirthday(AgeGateModal birthday)
    {
        while (birthday.IsAlive() && !birthday.confirmButton.IsInteractable)
        {
            var year = birthday.Object.GetAllInChildren<RectMask>().Last();
            var middle = Robot.PlaceOf(year);
            yield return robot.Drag([middle, middle + new Vector2(0, robot.World.Screen.Height * -.12f)]);
            yield return new WaitRealSeconds(1);
        }
        yield return Robot.Then(robot.Tap(birthday.confirmButton), 1.5f);
    }

    Vector2[] PullToNext()
    {
        var screen = robot.World.Screen;
        float y = screen.Height * .86f;
        return [new(screen.Width * .96f, y), new(screen.Width * .04f, y)];
    }
}
