namespace Vell.Server.Players;

/// <summary>For hard work that only a few may do at a time, so that it doesn't hold up everybody else.</summary>
public sealed class WorkLimiter(int count)
{
    /// <summary>Games don't wait much longer for their answer, and work that nobody waits for would only hold up the others.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    readonly SemaphoreSlim free = new(count);

    /// <summary>To be disposed of when the work is done.</summary>
    /// <exception cref="TooBusyException">There are too many before this one.</exception>
    public async Task<IDisposable> Take(CancellationToken isGone) =>
        await free.WaitAsync(timeout, isGone) ? new Place(free) : throw new TooBusyException();

    sealed class Place(SemaphoreSlim free) : IDisposable
    {
        public void Dispose() => free.Release();
    }
}

/// <summary>The same request may succeed later.</summary>
public sealed class TooBusyException() : Exception("Too many players come at once");
