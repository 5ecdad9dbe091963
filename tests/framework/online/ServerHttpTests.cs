using System.Net;
using System.Net.Sockets;
using Vell.Framework.Online;

namespace Vell.Framework.Tests.Online;

public sealed class ServerHttpTests
{
    [Fact]
    public async Task A_server_is_reached_even_if_its_first_address_does_not_respond()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        int port = ((IPEndPoint)server.LocalEndpoint).Port;
        var silentAddress = IPAddress.Parse("127.0.0.2");
        using var silentServer = new TcpListener(silentAddress, port);
        // macOS has no such address, so that nothing responds there anyway.
        if (!OperatingSystem.IsMacOS()) silentServer.Start(backlog: 0);
        // Once the queue of a listener is full, the system drops all further requests for a connection.
        var queue = Enumerable.Range(0, 4).Select(static _ => new Socket(SocketType.Stream, ProtocolType.Tcp)).ToList();
        foreach (var socket in queue) _ = socket.ConnectAsync(silentAddress, port);

        using var connection = await ServerHttp.Connect([silentAddress, IPAddress.Loopback], port, CancellationToken.None);

        Assert.Equal(IPAddress.Loopback, ((IPEndPoint)connection.RemoteEndPoint!).Address.MapToIPv4());
        queue.ForEach(static socket => socket.Dispose());
    }
}
