using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Lights the beacon of a planet after the last victory there.</summary>
public sealed class OnActionQueueLightBeacon : QueueableStep
{
    [Inject] readonly VellNodeView nodeView = null!;
    [Inject] readonly MapBackdrop backdrop = null!;

    protected override string Label => "light_beacon";
    protected override bool IsWanted => nodeView.Node is { } node && node.NodeLocalIndex == node.ViewInfo.NumNodesInZone;

    protected override IPromise Run()
    {
        backdrop.LightBeacon();
        // Long enough for the player to see the beacon light up.
        return Wait(1.4f);
    }
}
