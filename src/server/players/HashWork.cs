namespace Vell.Server.Players;

/// <summary>
/// Hashing a secret is hard work on purpose. It is done for a few players at a time and on threads of its own, so that those who play don't
/// wait for those who come.
/// </summary>
public sealed class HashWork
{
    /// <summary>Games don't wait much longer for their answer, and work that nobody waits for would only hold up the others.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    // The other half of the machine is for those who play.
    readonly SemaphoreSlim places = new(Math.Max(1, Environment.ProcessorCount / 2));

    /// <exception cref="TooBusyException">There are too many before this one.</exception>
    public async Task<T> Run<T>(Func<T> work, CancellationToken isGone)
    {
        if (!await places.WaitAsync(patience, isGone)) throw new TooBusyException();
        try
        {
            return await Task.Factory.StartNew(work, isGone, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        }
        finally
        {
            places.Release();
        }
    }
}

/// <summary>The same request may succeed later.</summary>
public sealed class TooBusyException() : Exception("Too many players come at once");
