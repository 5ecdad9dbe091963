using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Gives a node the look of the authored state, even if its own state is another one. The node hops if the change is animated.</summary>
public sealed class OnActionQueueNodeLook : QueueableStep
{
    [Authored] internal WorldMapNodeState state;
    [Authored] internal NodeLook look = null!;
    [Authored] internal float seconds = .5f;

    protected override string Label => "node_look";

    protected override IPromise Run()
    {
        look.Show(state, hops: true);
        return Wait(seconds);
    }

    protected override void ShowFinalState() => look.Show(state, hops: false);
}
