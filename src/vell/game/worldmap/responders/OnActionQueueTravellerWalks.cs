using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Makes the figure of the messenger Vell run to the node that has been unlocked.</summary>
public sealed class OnActionQueueTravellerWalks : QueueableStep
{
    [Inject] readonly VellNodeView nodeView = null!;
    [Inject] readonly MapTraveller traveller = null!;

    protected override string Label => "traveller_walks";

    protected override IPromise Run() => traveller.WalkTo(nodeView.Node!);
    protected override void ShowFinalState() => traveller.StandOn(nodeView.Node!);
}
