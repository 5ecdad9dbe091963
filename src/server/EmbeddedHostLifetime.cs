using Microsoft.Extensions.Hosting;

namespace Vell.Server;

/// <summary>Leaves the signals that end a program to the game: the usual lifetime would take them for itself, and the game would play on.</summary>
sealed class EmbeddedHostLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
