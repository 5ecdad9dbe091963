namespace Kestra.Vantrel.Util.Dispatcher;

/// <summary>Runs actions from any thread on the main thread.</summary>
public interface IDispatcher
{
    /// <summary>Queues the action. The queue runs once per frame.</summary>
    void Invoke(Action fn);
}

/// <inheritdoc cref="IDispatcher"/>
public class Dispatcher : IDispatcher
{
    readonly Queue<Action> pending = new();

    public void Invoke(Action fn)
    {
        lock (pending) pending.Enqueue(fn);
    }

    /// <summary>
    /// Runs all queued actions, including those that they queue themselves. If an action throws, the others wait for the next call.
    /// </summary>
    public void InvokePending()
    {
        lock (pending)
        {
            while (pending.TryDequeue(out var fn)) fn();
        }
    }
}
