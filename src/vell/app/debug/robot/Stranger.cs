using System.Collections;

namespace Vell.App.Debug;

/// <summary>
/// Somebody who has never seen the game. It knows that things can be tapped, that a pointing hand wants to be followed, and how the board
/// works; what is where it has to find out.
/// </summary>
sealed class Stranger(Robot robot)
{
    readonly BattlePlayer battlePlayer = new(robot);
    readonly Dictionary<string, int> tapped = [];
    readonly List<IPointerClickHandler> handlers = [];
    readonly List<RaycastHit> hits = [];

    /// <summary>What was done last, for who looks for the reason of a standstill.</summary>
    public string LastAction { get; private set; } = "";

    /// <summary>Null: there is nothing to do but to wait.</summary>
    public IEnumerator? NextAction()
    {
        if (EventSystem.Current is not { } events) return null;
        if (robot.FollowHand() is { } follow)
        {
            LastAction = "follows the hand";
            return follow;
        }
        var offers = FindOffers(events);
        if (robot.World.Scenes.Find(BattleScene.Name) is { HasContextRun: true } battle && battlePlayer.NextAction(battle) is { } fight) return fight;
        return offers.Count == 0 ? null : TapOne(offers);
    }

    /// <summary>What would take a tap: nothing lies on it, and it isn't switched off.</summary>
    List<Component> FindOffers(EventSystem events)
    {
        handlers.Clear();
        foreach (var scene in robot.World.Scenes.Loaded)
            foreach (var root in scene.Roots) root.GetAllInChildren(handlers);
        return [.. handlers.OfType<Component>().Where(IsOffered)];

        bool IsOffered(Component handler)
        {
            if (!handler.IsActiveAndEnabled || handler is Selectable { IsInteractable: false }) return false;
            if (Robot.PixelOf(handler) is not { } pixel) return false;
            hits.Clear();
            events.RaycastAll(pixel, hits);
            return hits.Count > 0 && hits[0].Object.GetInParents<IPointerClickHandler>() is Component taker && taker.Object == handler.Object;
        }
    }

    /// <summary>Mostly something new.</summary>
    IEnumerator TapOne(List<Component> offers)
    {
        int least = offers.Min(offer => tapped.GetValueOrDefault(PathOf(offer)));
        var fresh = offers.FindAll(offer => tapped.GetValueOrDefault(PathOf(offer)) <= least + 1);
        var chosen = fresh[robot.World.Random.Range(0, fresh.Count)];
        string path = PathOf(chosen);
        tapped[path] = tapped.GetValueOrDefault(path) + 1;
        LastAction = "taps " + path;
        return Robot.Then(robot.Tap(chosen), .8f);
    }

    static string PathOf(Component component)
    {
        var names = new List<string>();
        for (Transform? at = component.Transform; at != null; at = at.Parent) names.Insert(0, at.Object.Name);
        return string.Join('/', names);
    }
}
