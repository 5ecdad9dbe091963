using System.Net;
using System.Net.Sockets;

namespace Vell.Server.Testing;

/// <summary>A good line to a server, for as long as nobody cuts it.</summary>
public sealed class TcpProxy : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<TcpClient> ends = [];
    readonly Uri server;
    bool isCut;

    public TcpProxy(Uri server)
    {
        this.server = server;
        listener.Start();
        _ = Task.Run(Accept);
    }

    public Uri Address => new($"http://{listener.LocalEndpoint}");

    public bool IsCut
    {
        set
        {
            lock (ends)
            {
                isCut = value;
                if (!value) return;
                foreach (var end in ends) end.Dispose();
                ends.Clear();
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

    void Connect(TcpClient near)
    {
        lock (ends)
        {
            if (isCut)
            {
                near.Dispose();
                return;
            }
            var far = new TcpClient(server.Host, server.Port);
            ends.AddRange([near, far]);
            _ = Forward(near, far);
            _ = Forward(far, near);
        }
    }

    static async Task Forward(TcpClient from, TcpClient to)
    {
        try
        {
            await from.GetStream().CopyToAsync(to.GetStream());
            to.Client.Shutdown(SocketShutdown.Send);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException or InvalidOperationException) { }
    }
}
