using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>The figure of the messenger Vell, the main character of the story, at the node where the journey continues.</summary>
public sealed class MapTraveller : Component
{
    const float UnitsPerSecond = 520;

    /// <summary>How far above the middle of a node Vell stands.</summary>
    const float Lift = 64;

    /// <summary>The distance from the first node to a point outside the screen.</summary>
    const float BeyondTheEdge = 760;

    [Authored] internal SkeletonGraphic figure = null!;

    Routine? walk;
    Deferred? arrival;

    UIRect Rect => (UIRect)Transform;

    public void StandOn(VellMapNode node)
    {
        StopRoutine(walk);
        EndWalk();
        Rect.AnchoredPosition = GetStandingPosition(node.NodeLocalIndex);
        Rest();
    }

    /// <summary>Makes Vell enter a new planet from the side where its path begins, not from his position on the old planet.</summary>
    public void StandBefore(VellMapNode first)
    {
        StandOn(first);
        Rect.AnchoredPosition -= new Vector2(BeyondTheEdge, 0);
    }

    /// <summary>Resolves on arrival, and also if the walk is cut short.</summary>
    public IPromise WalkTo(VellMapNode node)
    {
        StopRoutine(walk);
        EndWalk();
        var arrivalPromise = arrival = new();
        walk = StartRoutine(Walk(GetStandingPosition(node.NodeLocalIndex)));
        return arrivalPromise;
    }

    protected override void Deactivated() => EndWalk();

    IEnumerator Walk(Vector2 goal)
    {
        var start = Rect.AnchoredPosition;
        float length = Vector2.Distance(start, goal);
        if (length > 1)
        {
            figure.FlipX = goal.X < start.X;
            figure.Playback.Play("run", loop: true);
            for (float distance = 0; distance < length; distance += UnitsPerSecond * World.Time.Delta)
            {
                Rect.AnchoredPosition = Vector2.Lerp(start, goal, distance / length);
                yield return null;
            }
        }
        Rect.AnchoredPosition = goal;
        Rest();
        EndWalk();
    }

    void Rest()
    {
        figure.FlipX = false;
        figure.Playback.Play("idle", loop: true);
    }

    void EndWalk()
    {
        if (arrival is { } pending && pending.IsPending()) pending.Resolve();
    }

    /// <summary>Vell stands on the button of a node, but beside a tent of the circus.</summary>
    Vector2 GetStandingPosition(int number) =>
        MapPath.GetNodePosition(number) + (Object.GetInParents<ProgressionMapArea>()!.Scenery.IsCircus ? new Vector2(104, -70) : new(0, Lift));
}
