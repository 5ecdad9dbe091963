using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Game.WorldMap;

/// <summary>Restarts the game after nodes whose effects only appear after a restart.</summary>
public sealed class OnActionQueueRestartGameIfNodeRequestRestartGameOnUnlockedUnvisited : QueueableStep
{
    [Inject] readonly VellNodeView encounterNodeView = null!;
    [Inject] readonly SignalBus signalBus = null!;

    protected override string Label => "restartGame";
    protected override bool IsWanted => encounterNodeView.Node is VellMapNodeEncounter { EncounterData.RestartGameOnUnlockedUnvisited: true };

    /// <summary>The promise never resolves, because the restart destroys the map with its queue.</summary>
    protected override IPromise Run()
    {
        signalBus.Fire<RequestRestartGameSignal>();
        return new Deferred();
    }
}
