using System.Collections.Concurrent;

namespace Vell.Engine;

/// <summary>Brings what other threads and awaits have to say into the frame, in the order of posting.</summary>
sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));
    public override void Send(SendOrPostCallback d, object? state) => d(state);
    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what was posted before now; what these post waits for the next frame.</summary>
    public void Run(World world)
    {
        for (int left = posted.Count; left > 0 && posted.TryDequeue(out var next); left--)
        {
            try
            {
                next.Callback(next.State);
            }
            catch (Exception exception)
            {
                world.Log.Exception(exception);
            }
        }
    }
}
