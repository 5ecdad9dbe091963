using System.Net;
using System.Net.Http.Headers;

namespace Vell.Framework.Online;

/// <summary>The one client for all servers that the game talks to.</summary>
public static class ServerHttp
{
    const int LargestAnswer = 1 << 24;
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(30);

    // No redirects: they could lead elsewhere.
    internal static HttpClient Client { get; } = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = new OutsideProxy(),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LargestAnswer,
    };

    /// <summary>Sends a JSON text; the task ends in a frame.</summary>
    public static Task<ServerAnswer> Post(string address, string json) =>
        Send(HttpMethod.Post, address, Json(json));

    /// <summary>The task ends in a frame.</summary>
    public static Task<ServerAnswer> Get(string address) => Send(HttpMethod.Get, address, null);

    /// <summary>A program's first request takes long: this one has no other purpose, and may fail. It sends nothing, by which a server tells it from a game that begins.</summary>
    public static void WarmUp(Uri address) => _ = Client.GetAsync(address);

    static StringContent Json(string text) => new(text, new MediaTypeHeaderValue("application/json"));

    static Task<ServerAnswer> Send(HttpMethod method, string address, HttpContent? content)
    {
        var uri = SecureAddress.Check(address);
        return World.Current.RunInBackground(async () =>
        {
            using var timer = new CancellationTokenSource(timeout);
            using var request = new HttpRequestMessage(method, uri) { Content = content };
            try
            {
                using var response = await Client.SendAsync(request, timer.Token);
                return new ServerAnswer(response.StatusCode, await response.Content.ReadAsStringAsync(timer.Token));
            }
            catch (HttpRequestException error) when (error.HttpRequestError == HttpRequestError.SecureConnectionError)
            {
                // Players' games say it too, who would look for their network otherwise. Only the innermost one knows what is wrong with the certificate.
                Log.Current.Warning($"There is no secure connection to {uri.Host}: {error.GetBaseException().Message}");
                throw;
            }
        });
    }

    /// <summary>The device's proxy, but never for a server on this machine.</summary>
    sealed class OutsideProxy : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }
        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}

public readonly record struct ServerAnswer(HttpStatusCode Status, string Text)
{
    public bool IsSuccess => (int)Status is >= 200 and < 300;
}
