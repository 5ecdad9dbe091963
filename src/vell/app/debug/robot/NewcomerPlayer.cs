using System.Collections;
using Vell.Game.Menu;
using Vell.Game.Tutorial;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>
/// Somebody who has never seen the game. It knows that things can be tapped, that a pointing hand wants to be followed, and how the board
/// works; what is where it has to find out.
/// </summary>
sealed class NewcomerPlayer(Robot robot)
{
    /// <summary>Taps without a bout. Then it has seen enough shops for now, and goes back to where bouts are.</summary>
    const int MostIdleTaps = 60;

    readonly BattlePlayer battlePlayer = new(robot);
    readonly MenuPlayer menuPlayer = new(robot);
    readonly TeamPlayer teamPlayer = new(robot);
    readonly MapPlayer mapPlayer = new(robot);
    readonly Dictionary<string, int> tapped = [];
    readonly List<Component> handlers = [];
    int idleTaps;

    /// <summary>What was done last, for who looks for the reason of a standstill.</summary>
    public string LastAction { get; private set; } = "";

    /// <summary>Null: there is nothing to do but to wait.</summary>
    public IEnumerator? NextAction()
    {
        if (robot.FollowHand() is { } follow)
        {
            LastAction = "follows the hand to " + (robot.FindHand() is { } hand && robot.FindTapTarget(Robot.GetPointedPixel(hand)) is { } shown ? PathOf(shown) : "nothing");
            return follow;
        }
        var battle = robot.World.Scenes.Find(BattleScene.Name);
        if (battle is { HasContextRun: true } && battlePlayer.NextAction(battle) is { } fight)
        {
            idleTaps = 0;
            return fight;
        }
        var offers = FindTapTargets();
        // Nobody wants a break all the time, or to part with the team.
        if (robot.World.Random.Range(0f, 1) > .002f) offers.RemoveAll(static offer => offer.Object.Name is "Pause" || offer.Transform.Parent?.Object.Name is "Sell");
        if (offers.Count == 0) return null;
        bool isBored = ++idleTaps > MostIdleTaps || !robot.IsNewcomer;
        if ((isBored || robot.World.Random.Range(0f, 1) < .5f) && GoToBout() is { } way)
        {
            LastAction = "looks for a bout";
            return way;
        }
        var exits = offers.FindAll(static offer => offer.Object.Name is "Close" || PathOf(offer).StartsWith("BackButton", StringComparison.Ordinal));
        return TapOne(isBored && exits.Count > 0 ? exits : offers);
    }

    /// <summary>Who has been led to three bouts knows the way. Null: the lessons aren't over, or something is in the way.</summary>
    IEnumerator? GoToBout()
    {
        if (robot.World.Scenes.Active is not { HasContextRun: true } scene || scene.Name is not (MenuScene.Name or MapScene.Name)) return null;
        if (scene.Container.Resolve<TutorialTracker>().GetActiveBeg<TutorialBegNavigateToScene>() != null) return null;
        return scene.Name == MenuScene.Name ? teamPlayer.NextAction(scene) ?? menuPlayer.NextAction(scene) : mapPlayer.NextAction(scene);
    }

    /// <summary>What would take a tap: nothing lies on it, and it isn't switched off.</summary>
    List<Component> FindTapTargets()
    {
        handlers.Clear();
        foreach (var scene in robot.World.Scenes.Loaded)
        {
            // Testers' tools are for testers.
            foreach (var root in scene.Roots.Where(static root => !root.Name.StartsWith("Debug", StringComparison.Ordinal)))
            {
                handlers.AddRange(root.GetAllInChildren<IPointerClickHandler>().OfType<Component>());
                handlers.AddRange(root.GetAllInChildren<VellNodeView>());
            }
        }
        return handlers.FindAll(handler => handler.IsActiveAndEnabled && handler is not Selectable { IsInteractable: false }
            && !(handler.Object.GetInParents<NavigablePlayPanelButton>() is { } mode && MenuPlayer.IsForTesters(mode))
            && Robot.PixelOf(handler) is { } pixel && robot.FindTapTarget(pixel) == handler.Object);
    }

    /// <summary>Mostly something new: things lose their charm with every tap.</summary>
    IEnumerator TapOne(List<Component> offers)
    {
        var kinds = offers.GroupBy(PathOf).Select(kind => (Path: kind.Key, Offers: kind.ToList(), Charm: 1f / (1 + tapped.GetValueOrDefault(kind.Key)))).ToList();
        float left = robot.World.Random.Range(0, kinds.Sum(static kind => kind.Charm));
        int at = 0;
        while (at < kinds.Count - 1 && (left -= kinds[at].Charm) > 0) at++;
        string path = kinds[at].Path;
        var chosen = kinds[at].Offers[robot.World.Random.Range(0, kinds[at].Offers.Count)];
        tapped[path] = tapped.GetValueOrDefault(path) + 1;
        LastAction = "taps " + path;
        return Robot.Then(robot.Tap(chosen), .8f);
    }

    static string PathOf(Component component) => PathOf(component.Object);

    static string PathOf(SceneObject thing)
    {
        var names = new List<string>();
        for (Transform? at = thing.Transform; at != null; at = at.Parent) names.Insert(0, at.Object.Name);
        return string.Join('/', names);
    }
}
