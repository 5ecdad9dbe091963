/*
 * Accepts clients on a free loopback port and opens a connection to the server for each, with one
 * copy loop per direction. Accept runs in the background from the constructor until Dispose stops
 * the listener. It shares the connection list and isCut with the test's thread, so both are used
 * only under the lock on the list.
 */
using System.Net;
using System.Net.Sockets;

namespace Vell.Server.Testing;

/// <summary>A TCP proxy to a server. It forwards everything unchanged until a test cuts the connections.</summary>
public sealed class TcpProxy : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <summary>The connections from clients and to the server.</summary>
    readonly List<TcpClient> connections = [];

    readonly Uri server;
    bool isCut;

    public TcpProxy(Uri server)
    {
        this.server = server;
        listener.Start();
        _ = Task.Run(Accept);
    }

    public Uri Address => new($"http://{listener.LocalEndpoint}");

    /// <summary>True closes all connections, and new ones are refused until it is set to false.</summary>
    public bool IsCut
    {
        set
        {
            lock (connections)
            {
                // Changes under the same lock as the closing, so a client that arrives meanwhile
                // is either already listed and closed here, or refused by Connect.
                isCut = value;
                if (!value) return;
                foreach (var connection in connections) connection.Dispose();
                connections.Clear();
            }
        }
    }

    public void Dispose()
    {
        listener.Stop();
        IsCut = true;
    }

    async Task Accept()
    {
        try
        {
            while (true) Connect(await listener.AcceptTcpClientAsync());
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException) { }
    }

    void Connect(TcpClient client)
    {
        lock (connections)
        {
            if (isCut)
            {
                // The listener keeps running during a cut, so a refused client is accepted and
                // closed at once.
                client.Dispose();
                return;
            }
            var upstream = new TcpClient(server.Host, server.Port);
            connections.AddRange([client, upstream]);
            _ = Forward(client, upstream);
            _ = Forward(upstream, client);
        }
    }

    static async Task Forward(TcpClient from, TcpClient to)
    {
        try
        {
            await from.GetStream().CopyToAsync(to.GetStream());
            // The sender has finished, so only this direction ends. The other loop can still carry
            // the response.
            to.Client.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException or InvalidOperationException) { }
    }
}
