using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Vell, on the node where the journey goes on.</summary>
public sealed class MapTraveller : Component
{
    const float UnitsPerSecond = 520, Lift = 64, BeyondTheEdge = 760;

    [Authored] internal SkeletonGraphic figure = null!;

    Routine? walk;
    Deferred? arrival;

    UIRect Rect => (UIRect)Transform;

    public void StandOn(VellMapNode node)
    {
        StopRoutine(walk);
        EndWalk();
        Rect.AnchoredPosition = FeetOn(node.NodeLocalIndex);
        Rest();
    }

    /// <summary>On a new planet he comes from the side on which the path begins, not from where he stood on the old one.</summary>
    public void StandBefore(VellMapNode first)
    {
        StandOn(first);
        Rect.AnchoredPosition -= new Vector2(BeyondTheEdge, 0);
    }

    /// <summary>Resolves on arrival.</summary>
    public IPromise WalkTo(VellMapNode node)
    {
        StopRoutine(walk);
        EndWalk();
        var arrived = arrival = new();
        walk = StartRoutine(Walk(FeetOn(node.NodeLocalIndex)));
        return arrived;
    }

    protected override void Deactivated() => EndWalk();

    IEnumerator Walk(Vector2 goal)
    {
        var start = Rect.AnchoredPosition;
        float length = Vector2.Distance(start, goal);
        if (length > 1)
        {
            figure.FlipX = goal.X < start.X;
            figure.Player.Play("run", loop: true);
            for (float way = 0; way < length; way += UnitsPerSecond * World.Time.Delta)
            {
                Rect.AnchoredPosition = Vector2.Lerp(start, goal, way / length);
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
        figure.Player.Play("idle", loop: true);
    }

    void EndWalk()
    {
        if (arrival is { } due && due.IsPending()) due.Resolve();
    }

    /// <summary>On the button of a node, but beside a tent.</summary>
    Vector2 FeetOn(int number) =>
        MapPath.PlaceOf(number) + (Object.GetInParents<ProgressionMapArea>()!.Scenery.IsCircus ? new Vector2(104, -70) : new(0, Lift));
}
