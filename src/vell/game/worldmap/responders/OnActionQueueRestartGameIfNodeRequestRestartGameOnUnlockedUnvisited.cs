using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Game.WorldMap;

/// <summary>For nodes that bring what only a new start can show.</summary>
public sealed class OnActionQueueRestartGameIfNodeRequestRestartGameOnUnlockedUnvisited : QueueableStep
{
    [Inject] readonly VellNodeView encounterNodeView = null!;
    [Inject] readonly SignalBus signalBus = null!;

    protected override string Label => "restartGame";
    protected override bool IsWanted => encounterNodeView.Node is VellMapNodeEncounter { EncounterData.RestartGameOnUnlockedUnvisited: true };

    /// <summary>Never over: the restart takes the map and its queue along.</summary>
    protected override IPromise Run()
    {
        signalBus.Fire<RequestRestartGameSignal>();
        return new Deferred();
    }
}
