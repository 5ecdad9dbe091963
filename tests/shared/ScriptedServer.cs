using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vell.Engine.Testing;

/// <summary>An HTTP server on this machine whose responses a test determines. It can also cut them short.</summary>
public sealed class ScriptedServer : IDisposable
{
    const string LengthHeader = "Content-Length:";

    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public ScriptedServer()
    {
        listener.Start();
        _ = Task.Run(Accept);
    }

    public Uri Address => new($"http://{listener.LocalEndpoint}/");

    /// <summary>The last part of the path of each request, with its body.</summary>
    public ConcurrentQueue<(string Operation, string Body)> Requests { get; } = [];

    /// <summary>Returns the response to an operation with the given body. Runs on another thread.</summary>
    public Func<string, string, Response> Script { get; set; } = static (_, _) => new("{}");

    /// <param name="SentPart">How much of the text is sent before the connection closes, from 0 to 1. With 0, not even a header is sent.</param>
    public readonly record struct Response(string Text, int Status = 200, float SentPart = 1)
    {
        public static Response Lost => new("{}", SentPart: 0);
    }

    public void Dispose() => listener.Stop();

    async Task Accept()
    {
        try
        {
            while (true) _ = Serve(await listener.AcceptTcpClientAsync());
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException) { }
    }

    async Task Serve(TcpClient client)
    {
        using var connection = client;
        var stream = client.GetStream();
        using var reader = new StreamReader(stream, Encoding.ASCII);
        // The first line of a request looks like "POST /path/operation/ HTTP/1.1".
        string operation = (await reader.ReadLineAsync() ?? "").Split(' ')[1].Trim('/').Split('/')[^1];
        int length = 0;
        while (await reader.ReadLineAsync() is { Length: > 0 } header)
            if (header.StartsWith(LengthHeader, StringComparison.OrdinalIgnoreCase)) length = int.Parse(header[LengthHeader.Length..]);
        char[] body = new char[length];
        await reader.ReadBlockAsync(body);

        Requests.Enqueue((operation, new(body)));
        var response = Script(operation, new(body));
        if (response.SentPart == 0) return;
        byte[] text = Encoding.UTF8.GetBytes(response.Text);
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {response.Status} -\r\nConnection: close\r\nContent-Length: {text.Length}\r\n\r\n"));
        await stream.WriteAsync(text.AsMemory(0, (int)(response.SentPart * text.Length)));
    }
}
