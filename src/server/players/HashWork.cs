namespace Vell.Server.Players;

/// <summary>
/// Runs hash computations, which are slow on purpose. Only a few run at a time, on separate threads, so that logins don't slow down those who
/// are playing.
/// </summary>
public sealed class HashWork
{
    // The other half of the processors is reserved for those who are playing.
    readonly WorkLimiter limiter = new(Math.Max(1, Environment.ProcessorCount / 2));

    /// <inheritdoc cref="WorkLimiter.Take"/>
    public async Task<T> Run<T>(Func<T> work, CancellationToken cancellation)
    {
        using var limiterPlace = await limiter.Take(cancellation);
        return await Task.Factory.StartNew(work, cancellation, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }
}
