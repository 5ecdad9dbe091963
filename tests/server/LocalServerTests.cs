using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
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

    [Fact]
    public void Whoever_closes_the_game_at_once_reads_of_no_failure()
    {
        var (console, said) = (Console.Error, new StringWriter());
        Console.SetError(said);
        try
        {
            new TestServer().Dispose();
        }
        finally
        {
            Console.SetError(console);
        }
        Assert.Equal("", said.ToString());
    }

    [Fact]
    public async Task Whoever_closes_the_game_still_gets_the_answer_that_is_on_its_way()
    {
        var server = new TestServer();
        Assert.Equal(100, new TestPlayer(server.Address).Start().Status);
        using var game = new TcpClient();
        await game.ConnectAsync(IPAddress.Loopback, server.Address.Address.Port);
        var connection = game.GetStream();
        var answer = new StreamReader(connection);
        await connection.WriteAsync("POST /api1/startsession/ HTTP/1.1\r\nHost: game\r\nContent-Length: 2\r\nExpect: 100-continue\r\n\r\n"u8.ToArray());
        Assert.Equal("HTTP/1.1 100 Continue", await answer.ReadLineAsync() + await answer.ReadLineAsync());

        var closing = Task.Run(server.Dispose);
        await Task.Delay(100);
        await connection.WriteAsync("{}"u8.ToArray());

        Assert.Equal("HTTP/1.1 200 OK", await answer.ReadLineAsync());
        await closing;
    }
}
