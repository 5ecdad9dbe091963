using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

public delegate void ActionStartedDelegate();

/// <summary>An action that waits in a queue for its turn, such as an animation on the map.</summary>
public interface IPrioritizedAction
{
    event ActionStartedDelegate? OnStart;

    /// <summary>Settled when the action has ended, whether it succeeded or not.</summary>
    IPromise ExecutionPromise { get; }

    /// <summary>For debugging only.</summary>
    string ActionName { get; }
    int Priority { get; }
    bool HasStarted { get; }
    bool IsExecuting { get; }
    bool IsFinished { get; }
    void Start();
}
