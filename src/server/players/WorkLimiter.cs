namespace Vell.Server.Players;

/// <summary>Limits how many expensive operations run at the same time, so that they don't hold up all other requests.</summary>
public sealed class WorkLimiter(int count)
{
    /// <summary>Games don't wait much longer for a response, and work for a client that has given up would only delay the others.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    readonly SemaphoreSlim freePlaces = new(count);

    /// <summary>Waits for a free place. Dispose of the returned object when the work is done.</summary>
    /// <exception cref="TooBusyException">No place became free in time.</exception>
    public async Task<IDisposable> Take(CancellationToken cancellation) =>
        await freePlaces.WaitAsync(timeout, cancellation) ? new Place(freePlaces) : throw new TooBusyException();

    sealed class Place(SemaphoreSlim freePlaces) : IDisposable
    {
        public void Dispose() => freePlaces.Release();
    }
}

/// <summary>Thrown when the server is overloaded. The same request may succeed later.</summary>
public sealed class TooBusyException() : Exception("too many requests at the same time");
