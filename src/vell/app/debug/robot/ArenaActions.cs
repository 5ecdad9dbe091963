using System.Collections;
using Vell.Arena;

namespace Vell.App.Debug;

/// <summary>Chooses what the robot does in a match of the arena: it uses every technique that is ready, and otherwise moves tiles.</summary>
sealed class ArenaActions(Robot robot)
{
    readonly List<TechniqueDoor> doors = [];

    /// <summary>Returns the next action, or null if the robot has to wait.</summary>
    public IEnumerator? NextAction(Scene match)
    {
        doors.Clear();
        match.Container.Resolve<MatchGameUI>().Object.GetAllInChildren(doors);
        return doors.Find(static door => door.IsReady) is { } readyDoor ? Robot.RunAndRest(robot.Tap(readyDoor), 1) : BattleActions.MoveTile(robot, match);
    }
}
