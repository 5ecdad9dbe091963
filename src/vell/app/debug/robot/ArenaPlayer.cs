using System.Collections;
using Vell.Arena;

namespace Vell.App.Debug;

/// <summary>What the robot does in a match of the arena: it uses whatever is ready, and otherwise moves tiles.</summary>
sealed class ArenaPlayer(Robot robot)
{
    readonly List<TechniqueDoor> doors = [];

    /// <summary>Null: there is nothing to do but to wait.</summary>
    public IEnumerator? NextAction(Scene match)
    {
        doors.Clear();
        match.Container.Resolve<MatchGameUI>().Object.GetAllInChildren(doors);
        return doors.Find(static door => door.IsReady) is { } ready ? Robot.Then(robot.Tap(ready), 1) : BattlePlayer.MoveTile(robot, match);
    }
}
