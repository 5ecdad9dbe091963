namespace Kestra.Vantrel.Util.Dispatcher;

/// <summary>Brings work from any thread to the main thread.</summary>
public interface IDispatcher
{
    /// <summary>Runs the action in the next frame, after those posted earlier.</summary>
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
    /// Runs everything that is posted, also what these actions post themselves. One that throws leaves the others for the next call.
    /// </summary>
    public void InvokePending()
    {
        lock (pending)
        {
            while (pending.TryDequeue(out var fn)) fn();
        }
    }
}
