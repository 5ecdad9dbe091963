using System.Collections;
using Vell.Game.Menu;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// Plays like somebody who has never seen the game. This player knows that things can be tapped, that a pointing hand should be followed,
/// and how the board works, but has to find out where everything is.
/// </summary>
sealed class NewcomerActions(Robot robot)
{
    /// <summary>After this many taps without a bout, the player has seen enough of the menus and goes back to where bouts are.</summary>
    const int MostIdleTaps = 60;

    readonly BattleActions battlePlayer = new(robot);
    readonly MenuActions menuPlayer = new(robot);
    readonly TeamActions teamPlayer = new(robot);
    readonly MapActions mapPlayer = new(robot);
    readonly Dictionary<string, int> tapped = [];
    readonly List<Component> handlers = [];
    int idleTaps;

    /// <summary>Describes the last action, to find out why the player is stuck.</summary>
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
        if (battle is { HasServices: true } && battlePlayer.NextAction(battle) is { } battleAction)
        {
            idleTaps = 0;
            return battleAction;
        }
        var targets = FindTapTargets();
        // Only rarely pauses the game or sells an alien.
        if (robot.World.Random.Range(0f, 1) > .002f) targets.RemoveAll(static target => target.Object.Name is "Pause" || target.Transform.Parent?.Object.Name is "Sell");
        if (targets.Count == 0) return null;
        bool isBored = ++idleTaps > MostIdleTaps || !robot.IsNewcomer;
        if ((isBored || robot.World.Random.Range(0f, 1) < .5f) && GoToBout() is { } action)
        {
            LastAction = "looks for a bout";
            return action;
        }
        var exits = targets.FindAll(static target => target.Object.Name is "Close" || PathOf(target).StartsWith("BackButton", StringComparison.Ordinal));
        return TapOne(isBored && exits.Count > 0 ? exits : targets);
    }

    /// <summary>Goes to a bout, once the tutorial has shown the way to three. Returns null while the tutorial leads somewhere, or if something is in the way.</summary>
    IEnumerator? GoToBout()
    {
        if (robot.World.Scenes.Active is not { HasServices: true } scene || scene.Name is not (MenuScene.Name or MapScene.Name)) return null;
        if (scene.Container.Resolve<TutorialTracker>().GetActiveBeg<TutorialBegNavigateToScene>() != null) return null;
        return scene.Name == MenuScene.Name ? teamPlayer.NextAction(scene) ?? menuPlayer.NextAction(scene) : mapPlayer.NextAction(scene);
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
    IEnumerator TapOne(List<Component> targets)
    {
        var kinds = targets.GroupBy(PathOf).Select(kind => (Path: kind.Key, Targets: kind.ToList(), Weight: 1f / (1 + tapped.GetValueOrDefault(kind.Key)))).ToList();
        float remaining = robot.World.Random.Range(0, kinds.Sum(static kind => kind.Weight));
        int index = 0;
        while (index < kinds.Count - 1 && (remaining -= kinds[index].Weight) > 0) index++;
        string path = kinds[index].Path;
        var target = kinds[index].Targets[robot.World.Random.Range(0, kinds[index].Targets.Count)];
        tapped[path] = tapped.GetValueOrDefault(path) + 1;
        LastAction = "taps " + path;
        return Robot.Then(robot.Tap(target), .8f);
    }

    static string PathOf(Component component) => PathOf(component.Object);

    static string PathOf(SceneObject sceneObject)
    {
        var names = new List<string>();
        for (Transform? transform = sceneObject.Transform; transform != null; transform = transform.Parent) names.Insert(0, transform.Object.Name);
        return string.Join('/', names);
    }
}
