using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;

namespace Vell.Framework.Online;

/// <summary>The HTTP client for all servers that the game connects to.</summary>
public static class ServerHttp
{
    const int MaxResponseBytes = 1 << 24;
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(30);

    /// <summary>How long the first of several addresses of a server may take to respond before the others are tried, too.</summary>
    static readonly TimeSpan addressTimeout = TimeSpan.FromSeconds(1);

    /// <summary>
    /// How much longer the attempts may take after one of the other addresses has refused the connection. On a bad line, the system repeats a request
    /// after one second and after three.
    /// </summary>
    static readonly TimeSpan timeoutAfterRefusal = TimeSpan.FromSeconds(3);

    // Redirects are off because they could lead to an unchecked address.
    internal static HttpClient Client { get; } = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        ConnectCallback = static async (context, cancellation) =>
        {
            var addresses = await Dns.GetHostAddressesAsync(context.DnsEndPoint.Host, cancellation);
            return new NetworkStream(await Connect(addresses, context.DnsEndPoint.Port, cancellation), ownsSocket: true);
        },
        // Shorter than the timeout for a response: a server that is switched off doesn't even accept the connection.
        ConnectTimeout = TimeSpan.FromSeconds(10),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = new OutsideProxy(),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = MaxResponseBytes,
    };

    /// <summary>Posts a JSON text. The task completes at the start of a frame.</summary>
    public static Task<ServerResponse> Post(string address, string json) =>
        Send(HttpMethod.Post, address, Json(json));

    /// <summary>The task completes at the start of a frame.</summary>
    public static Task<ServerResponse> Get(string address) => Send(HttpMethod.Get, address, content: null);

    /// <summary>
    /// Makes a GET request in advance, because the first request of a program is slow. Its response is ignored. It can't be a POST request: the game's
    /// own server takes a POST request for the time as a new start of the game, and then retries its own start if that has failed.
    /// </summary>
    public static void WarmUp(Uri address) => _ = Client.GetAsync(address);

    /// <summary>
    /// Connects to the first address that responds. By default, the client would wait for the first address until the request times out. That is
    /// usually an IPv6 address, and many home routers block connections to those.
    /// </summary>
    internal static async Task<Socket> Connect(IPAddress[] addresses, int port, CancellationToken cancellation)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var attempts = new List<Task<Socket>> { ConnectTo(addresses[0], port, end.Token) };
        await Task.WhenAny(attempts[0], Task.Delay(addressTimeout, end.Token));
        // The first attempt continues, because connecting may take longer on a slow line, and the other addresses may be unreachable.
        if (!attempts[0].IsCompletedSuccessfully) attempts.AddRange(addresses.Skip(1).Select(address => ConnectTo(address, port, end.Token)));
        await foreach (var attempt in Task.WhenEach(attempts))
        {
            if (!attempt.IsCompletedSuccessfully)
            {
                // The server has probably stopped. If the first address doesn't respond, the player would otherwise learn that only after the timeout.
                if (attempt != attempts[0] && attempt.Exception?.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionRefused })
                    end.CancelAfter(timeoutAfterRefusal);
                continue;
            }
            await end.CancelAsync();
            // Other addresses may have responded at the same moment.
            foreach (var other in attempts)
                if (other != attempt) _ = other.ContinueWith(static other => other.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
            return await attempt;
        }
        // Throws with the caller's token. With the token of the attempts, the HTTP client would report a missing network instead of a timeout.
        cancellation.ThrowIfCancellationRequested();
        // Throws the reason why it failed. An attempt that was cancelled has none.
        return await attempts.Find(static attempt => attempt.IsFaulted)!;
    }

    static async Task<Socket> ConnectTo(IPAddress address, int port, CancellationToken cancellation)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address, port, cancellation);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    static StringContent Json(string text) => new(text, new MediaTypeHeaderValue("application/json"));

    static Task<ServerResponse> Send(HttpMethod method, string address, HttpContent? content)
    {
        var uri = SecureAddress.Check(address);
        return World.Current.RunInBackground(async () =>
        {
            using var timer = new CancellationTokenSource(timeout);
            using var request = new HttpRequestMessage(method, uri) { Content = content };
            try
            {
                using var response = await Client.SendAsync(request, timer.Token);
                return new ServerResponse(response.StatusCode, await response.Content.ReadAsStringAsync(timer.Token));
            }
            catch (HttpRequestException error) when (error.HttpRequestError == HttpRequestError.SecureConnectionError)
            {
                // Logged in players' builds too: players would otherwise suspect their network. Only the innermost exception says what is wrong
                // with the certificate.
                Log.Current.Warning($"There is no secure connection to {uri.Host}: {error.GetBaseException().Message}. "
                    + "The certificate must be valid, issued for this address, and trusted by this computer");
                throw;
            }
        });
    }

    /// <summary>Uses the device's proxy, except for servers on this machine.</summary>
    sealed class OutsideProxy : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }
        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}

/// <summary>An HTTP response that has been read completely.</summary>
public readonly record struct ServerResponse(HttpStatusCode Status, string Text)
{
    public bool IsSuccess => (int)Status is >= 200 and < 300;
}
