using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Vell.Server.Tests;

// Runs alone: a signal reaches the whole process, including the servers of other tests.
[CollectionDefinition(nameof(LocalServerTests), DisableParallelization = true)]
[Collection(nameof(LocalServerTests))]
public class LocalServerTests
{
    [Fact]
    public async Task A_server_inside_the_game_leaves_termination_signals_to_the_game()
    {
        if (OperatingSystem.IsWindows()) return;
        var isCancelledByServer = new TaskCompletionSource<bool>();
        // Handlers are called in reverse order of registration, so this one sees whether the server has cancelled the signal.
        using var signalHandler = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            isCancelledByServer.TrySetResult(signal.Cancel);
            // Otherwise the signal would end the test run.
            signal.Cancel = true;
        });
        using var server = new TestServer();
        // The first response shows that the server has started, which happens in the background.
        Assert.Equal(Status.Success, new TestPlayer(server.Address).Start().Status);

        using var kill = Process.Start("sh", ["-c", $"kill -s TERM {Environment.ProcessId}"]);

        Assert.False(await isCancelledByServer.Task.WaitAsync(TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public void Closing_a_server_immediately_after_its_start_writes_no_error()
    {
        var (console, errorOutput) = (Console.Error, new StringWriter());
        Console.SetError(errorOutput);
        try
        {
            new TestServer().Dispose();
        }
        finally
        {
            Console.SetError(console);
        }
        Assert.Equal("", errorOutput.ToString());
    }

    [Fact]
    public async Task A_server_that_is_being_closed_still_responds_to_a_request_in_progress()
    {
        var server = new TestServer();
        // Waits until the server has started.
        Assert.Equal(Status.Success, new TestPlayer(server.Address).Start().Status);
        using var client = new TcpClient();
        await client.ConnectAsync(IPAddress.Loopback, server.Address.Url.Port);
        var connection = client.GetStream();
        var response = new StreamReader(connection);
        // The server responds with "100 Continue" and an empty line, and then waits for the body.
        await connection.WriteAsync("POST /api1/startsession/ HTTP/1.1\r\nHost: game\r\nContent-Length: 2\r\nExpect: 100-continue\r\n\r\n"u8.ToArray());
        Assert.Equal("HTTP/1.1 100 Continue", await response.ReadLineAsync() + await response.ReadLineAsync());

        var closing = Task.Run(server.Dispose);
        // Gives the server time to begin closing before the body arrives.
        await Task.Delay(100);
        await connection.WriteAsync("{}"u8.ToArray());

        Assert.Equal("HTTP/1.1 200 OK", await response.ReadLineAsync());
        await closing;
    }
}
