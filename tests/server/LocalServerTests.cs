using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vell.Server.Tests;

// Signals reach the whole process, and the servers of other tests as well.
[CollectionDefinition(nameof(LocalServerTests), DisableParallelization = true)]
[Collection(nameof(LocalServerTests))]
public class LocalServerTests
{
    [Fact]
    public async Task A_server_within_the_game_leaves_signals_to_the_game()
    {
        if (OperatingSystem.IsWindows()) return;
        var isKept = new TaskCompletionSource<bool>();
        // Whoever asks first is told last.
        using var ending = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            isKept.TrySetResult(signal.Cancel);
            signal.Cancel = true;
        });
        using var server = new TestServer();
        Assert.Equal(100, new TestPlayer(server.Address).Start().Status);

        using var kill = Process.Start("sh", ["-c", $"kill -s TERM {Environment.ProcessId}"]);

        Assert.False(await isKept.Task.WaitAsync(TimeSpan.FromSeconds(30)));
    }
}
