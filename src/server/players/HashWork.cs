namespace Vell.Server.Players;

/// <summary>
/// Hashing a secret is hard work on purpose. It is done for a few players at a time and on threads of its own, so that those who play don't
/// wait for those who come.
/// </summary>
public sealed class HashWork
{
    // The other half of the machine is for those who play.
    readonly WorkLimiter limiter = new(Math.Max(1, Environment.ProcessorCount / 2));

    /// <inheritdoc cref="WorkLimiter.Take"/>
    public async Task<T> Run<T>(Func<T> work, CancellationToken isGone)
    {
        using var place = await limiter.Take(isGone);
        return await Task.Factory.StartNew(work, isGone, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }
}
