using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Vell.Server.Testing;

/// <summary>
/// A proxy that loses, duplicates, delays, truncates and reorders messages, but changes nothing else. Its address stays the same when the server's changes.
/// </summary>
public sealed class FaultyProxy : IDisposable
{
    // The faults that a request can have, and their number.
    const int LostRequest = 0, DelayedRequest = 1, LostResponse = 2, DuplicateRequest = 3, LateDuplicate = 4, CutResponse = 5, FaultTypeCount = 6;

    readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(10) };
    readonly Random random;
    readonly WebApplication app;

    public FaultyProxy(int seed)
    {
        random = new(seed);
        var builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        builder.Logging.ClearProviders();
        app = builder.Build();
        app.Run(Forward);
        app.Start();
        Address = new(app.Urls.First());
    }

    public Uri Address { get; }

    /// <summary>The current address of the server. While it is null, all requests fail.</summary>
    public Uri? Server { get; set; }

    /// <summary>
    /// Status codes that sometimes replace the server's response, whether it has handled the request or not. Downloads of live content, which
    /// are GET requests, have no such codes.
    /// </summary>
    public int[] StatusCodes { get; set; } = [];

    /// <summary>The number of faults so far.</summary>
    public int FaultCount => faults;
    int faults;

    public void Dispose()
    {
        app.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(20));
        client.Dispose();
    }

    async Task Forward(HttpContext context)
    {
        var request = new Message(context.Request, await ReadAll(context.Request.Body));
        // Half of the requests have a fault.
        int fault = Roll(2 * FaultTypeCount);
        if (fault < FaultTypeCount) Interlocked.Increment(ref faults);
        try
        {
            if (StatusCodes.Length > 0 && request.Method == HttpMethod.Post && Roll(8) == 0)
            {
                Interlocked.Increment(ref faults);
                if (Roll(2) == 0) await Send(request);
                await context.Response.WriteAsync($$"""{"statusCode":{{StatusCodes[Roll(StatusCodes.Length)]}}}""");
                return;
            }
            if (fault == LostRequest) throw new HttpRequestException("the request is lost");
            if (fault == DelayedRequest) await Task.Delay(Roll(60));
            var response = await Send(request);
            if (fault == LostResponse) throw new HttpRequestException("the answer is lost");
            if (fault == DuplicateRequest) response = await Send(request);
            if (fault == LateDuplicate) _ = SendLater(request);
            context.Response.StatusCode = (int)response.Status;
            if (response.Range != null) context.Response.Headers.ContentRange = response.Range;
            context.Response.ContentLength = response.Body.Length;
            await context.Response.Body.WriteAsync(fault == CutResponse ? response.Body.AsMemory(0, response.Body.Length / 2) : response.Body);
            if (fault == CutResponse) throw new HttpRequestException("the answer is cut");
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            context.Abort();
        }
    }

    /// <summary>Sends a duplicate of the request after up to 0.3 seconds.</summary>
    async Task SendLater(Message request)
    {
        await Task.Delay(Roll(300));
        try
        {
            await Send(request);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or ObjectDisposedException) { }
    }

    async Task<(HttpStatusCode Status, string? Range, byte[] Body)> Send(Message request)
    {
        var server = Server ?? throw new HttpRequestException("there is no server");
        using var response = await client.SendAsync(request.CreateFor(server));
        return (response.StatusCode, response.Content.Headers.ContentRange?.ToString(), await response.Content.ReadAsByteArrayAsync());
    }

    /// <summary>Returns a random number from 0 to below the limit.</summary>
    int Roll(int limit)
    {
        lock (random) return random.Next(limit);
    }

    static async Task<byte[]> ReadAll(Stream stream)
    {
        var all = new MemoryStream();
        await stream.CopyToAsync(all);
        return all.ToArray();
    }

    /// <summary>A received request, which can be forwarded any number of times.</summary>
    sealed class Message(HttpRequest request, byte[] body)
    {
        readonly string path = request.Path + request.QueryString;
        readonly KeyValuePair<string, string?[]>[] headers =
            [.. request.Headers.Where(static header => header.Key != "Host").Select(static header => KeyValuePair.Create(header.Key, header.Value.ToArray()))];

        public HttpMethod Method { get; } = new(request.Method);

        public HttpRequestMessage CreateFor(Uri server)
        {
            var message = new HttpRequestMessage(Method, new Uri(server, path));
            if (body.Length > 0) message.Content = new ByteArrayContent(body);
            foreach (var (name, values) in headers)
                if (!message.Headers.TryAddWithoutValidation(name, values)) message.Content?.Headers.TryAddWithoutValidation(name, values);
            return message;
        }
    }
}
