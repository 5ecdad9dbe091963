using System.Net;
using System.Net.Sockets;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public sealed class ServerHttpTests : IDisposable
{
    static readonly IPAddress silentAddress = IPAddress.Parse("127.0.0.2");

    readonly TcpListener server = new(IPAddress.Loopback, 0), silentServer;
    readonly List<Socket> queue = [.. Enumerable.Range(0, 4).Select(static _ => new Socket(SocketType.Stream, ProtocolType.Tcp))];
    readonly int port;

    public ServerHttpTests()
    {
        server.Start();
        port = ((IPEndPoint)server.LocalEndpoint).Port;
        silentServer = new(silentAddress, port);
        // macOS has no such address, so that nothing responds there anyway.
        if (!OperatingSystem.IsMacOS()) silentServer.Start(backlog: 0);
        // Once the queue of a listener is full, the system drops all further requests for a connection.
        foreach (var socket in queue) _ = socket.ConnectAsync(silentAddress, port);
    }

    public void Dispose()
    {
        queue.ForEach(static socket => socket.Dispose());
        server.Dispose();
        silentServer.Dispose();
    }

    [Fact]
    public async Task A_server_is_reached_even_if_its_first_address_does_not_respond()
    {
        using var connection = await ServerHttp.Connect([silentAddress, IPAddress.Loopback], port, CancellationToken.None);
        Assert.Equal(IPAddress.Loopback, ((IPEndPoint)connection.RemoteEndPoint!).Address.MapToIPv4());
    }

    [Fact]
    public async Task A_server_is_reached_even_if_its_first_address_responds_slowly_and_the_others_refuse()
    {
        // Other systems refuse a connection to a full queue instead of trying again.
        if (!OperatingSystem.IsLinux()) return;
        server.Stop();
        var connecting = ServerHttp.Connect([silentAddress, IPAddress.Loopback], port, CancellationToken.None);
        await Task.Delay(1500);
        // The others in the queue would otherwise take the place that becomes free.
        queue.ForEach(static socket => socket.Dispose());
        while (silentServer.Pending()) silentServer.AcceptTcpClient().Dispose();
        using var connection = await connecting;
        Assert.Equal(silentAddress, ((IPEndPoint)connection.RemoteEndPoint!).Address.MapToIPv4());
    }

    [Fact]
    public async Task A_stopped_server_is_reported_before_the_timeout_even_if_its_first_address_does_not_respond()
    {
        server.Stop();
        using var timer = new CancellationTokenSource(TimeSpan.FromSeconds(10));
        var error = await Assert.ThrowsAsync<SocketException>(() => ServerHttp.Connect([silentAddress, IPAddress.Loopback], port, timer.Token));
        Assert.Equal(SocketError.ConnectionRefused, error.SocketErrorCode);
    }

    [Fact]
    public async Task A_server_that_does_not_respond_in_time_is_reported_as_a_timeout()
    {
        using var timer = new CancellationTokenSource(100);
        var error = await Assert.ThrowsAnyAsync<OperationCanceledException>(() => ServerHttp.Connect([silentAddress], port, timer.Token));
        // The HTTP client reports a timeout only if the exception has the caller's token.
        Assert.Equal(timer.Token, error.CancellationToken);
    }
}
