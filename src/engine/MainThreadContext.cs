using System.Collections.Concurrent;

namespace Vell.Engine;

/// <summary>
/// A synchronisation context that runs posted callbacks and the continuations of awaits within the world's frames, in the order of posting.
/// </summary>
sealed class MainThreadContext : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));
    public override void Send(SendOrPostCallback d, object? state) => d(state);
    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs the callbacks that have been posted so far. Those that they post themselves run in the next frame.</summary>
    public void Run(World world)
    {
        for (int remaining = posted.Count; remaining > 0 && posted.TryDequeue(out var next); remaining--)
        {
            try
            {
                next.Callback(next.State);
            }
            catch (Exception error)
            {
                world.Log.Exception(error);
            }
        }
    }
}
