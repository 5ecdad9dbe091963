using Microsoft.Extensions.Hosting;

namespace Vell.Server;

/// <summary>Leaves termination signals to the game. The default lifetime would intercept them, and the game would keep running.</summary>
sealed class EmbeddedHostLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
