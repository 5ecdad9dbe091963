using System.Collections;
using Vell.Game.Menu;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// Makes the robot play like somebody who has never seen the game. It then knows that things can be tapped, that a pointing hand should be
/// followed, and how the board works, but has to find out where everything is.
/// </summary>
sealed class NewcomerActions(Robot robot)
{
    /// <summary>After this many taps without a bout, the robot has seen enough of the menus and goes back to where bouts are.</summary>
    const int MaxIdleTaps = 60;

    readonly BattleActions battleActions = new(robot);
    readonly MenuActions menuActions = new(robot);
    readonly TeamActions teamActions = new(robot);
    readonly MapActions mapActions = new(robot);

    /// <summary>How often each object was tapped, by its path in the scene.</summary>
    readonly Dictionary<string, int> tapCounts = [];
    readonly List<Component> handlers = [];
    int idleTaps;

    /// <summary>Describes the last action, to find out why the robot is stuck.</summary>
    public string LastAction { get; private set; } = "";

    /// <summary>Returns the next action, or null if there is nothing to do but to wait.</summary>
    public IEnumerator? NextAction()
    {
        if (robot.FollowHand() is { } followAction)
        {
            LastAction = "follows the hand to " + (robot.FindHand() is { } hand && robot.FindTapTarget(Robot.GetPointedPixel(hand)) is { } target ? PathOf(target) : "nothing");
            return followAction;
        }
        var battle = robot.World.Scenes.Find(BattleScene.Name);
        if (battle is { HasServices: true } && battleActions.NextAction(battle) is { } battleAction)
        {
            idleTaps = 0;
            return battleAction;
        }
        var targets = FindTapTargets();
        // Only rarely pauses the game or sells an alien.
        if (robot.World.Random.Range(0f, 1) > .002f) targets.RemoveAll(static target => target.Object.Name is "Pause" || target.Transform.Parent?.Object.Name is "Sell");
        if (targets.Count == 0) return null;
        // A robot that knows the game gets here only during the tutorial, and wants to go back to the bouts.
        bool isBored = ++idleTaps > MaxIdleTaps || !robot.IsNewcomer;
        if ((isBored || robot.World.Random.Range(0f, 1) < .5f) && GoToBout() is { } action)
        {
            LastAction = "looks for a bout";
            return action;
        }
        var exits = targets.FindAll(static target => target.Object.Name is "Close" || PathOf(target).StartsWith("BackButton", StringComparison.Ordinal));
        return TapRandomTarget(isBored && exits.Count > 0 ? exits : targets);
    }

    /// <summary>Goes to a bout. Returns null while the tutorial wants the player somewhere else, or if something is in the way.</summary>
    IEnumerator? GoToBout()
    {
        if (robot.World.Scenes.Active is not { HasServices: true } scene || scene.Name is not (MenuScene.Name or MapScene.Name)) return null;
        if (scene.Container.Resolve<TutorialTracker>().GetActiveBeg<TutorialBegNavigateToScene>() != null) return null;
        return scene.Name == MenuScene.Name ? teamActions.NextAction(scene) ?? menuActions.NextAction(scene) : mapActions.NextAction(scene);
    }

    /// <summary>Returns everything that would take a tap: it is enabled and nothing covers it.</summary>
    List<Component> FindTapTargets()
    {
        handlers.Clear();
        foreach (var scene in robot.World.Scenes.Loaded)
        {
            // Leaves out the tools for testers.
            foreach (var root in scene.Roots.Where(static root => !root.Name.StartsWith("Debug", StringComparison.Ordinal)))
            {
                handlers.AddRange(root.GetAllInChildren<IPointerClickHandler>().OfType<Component>());
                handlers.AddRange(root.GetAllInChildren<VellNodeView>());
            }
        }
        return handlers.FindAll(handler => handler.IsActiveAndEnabled && handler is not Selectable { IsUsable: false }
            && !(handler.Object.GetInParents<NavigablePlayPanelButton>() is { } mode && MenuActions.IsForTesters(mode))
            && Robot.PixelOf(handler) is { } pixel && robot.FindTapTarget(pixel) == handler.Object);
    }

    /// <summary>Taps something at random, preferably something new: the more often a thing was tapped, the less likely it is chosen.</summary>
    IEnumerator TapRandomTarget(List<Component> targets)
    {
        var targetGroups = targets.GroupBy(PathOf).Select(group => (Path: group.Key, Targets: group.ToList(), Weight: 1f / (1 + tapCounts.GetValueOrDefault(group.Key)))).ToList();
        float remaining = robot.World.Random.Range(0, targetGroups.Sum(static group => group.Weight));
        int index = 0;
        while (index < targetGroups.Count - 1 && (remaining -= targetGroups[index].Weight) > 0) index++;
        string path = targetGroups[index].Path;
        var target = targetGroups[index].Targets[robot.World.Random.Range(0, targetGroups[index].Targets.Count)];
        tapCounts[path] = tapCounts.GetValueOrDefault(path) + 1;
        LastAction = "taps " + path;
        return Robot.RunAndRest(robot.Tap(target), .8f);
    }

    static string PathOf(Component component) => PathOf(component.Object);

    static string PathOf(SceneObject sceneObject)
    {
        var names = new List<string>();
        for (Transform? transform = sceneObject.Transform; transform != null; transform = transform.Parent) names.Insert(0, transform.Object.Name);
        return string.Join('/', names);
    }
}
