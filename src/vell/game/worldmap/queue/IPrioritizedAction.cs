using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public delegate void ActionStartedDelegate();

/// <summary>Something that the map shows when its turn comes.</summary>
public interface IPrioritizedAction
{
    event ActionStartedDelegate? OnStart;

    /// <summary>Settles when the action is over, well or not.</summary>
    IPromise ExecutionPromise { get; }

    /// <summary>Only to look at.</summary>
    string ActionName { get; }
    int Priority { get; }
    bool HasStarted { get; }
    bool IsExecuting { get; }
    bool IsFinished { get; }
    void Start();
}
