using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Vell.Server.Testing;

/// <summary>
/// A line to a server that loses, doubles, delays, cuts and reorders what goes through it. Its own address stays while servers come and go.
/// </summary>
public sealed class BadLine : IDisposable
{
    readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(10) };
    readonly Random random;
    readonly WebApplication app;

    public BadLine(int seed)
    {
        random = new(seed);
        var builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        builder.Logging.ClearProviders();
        app = builder.Build();
        app.Run(Carry);
        app.Start();
        Address = new(app.Urls.First());
    }

    public Uri Address { get; }

    /// <summary>Where the server is now. None answers while it is null.</summary>
    public Uri? Server { get; set; }

    /// <summary>Status codes with which it sometimes answers for the server, which may have done its work by then or not.</summary>
    public int[] Codes { get; set; } = [];

    /// <summary>What went wrong so far.</summary>
    public int Faults => faults;
    int faults;

    public void Dispose()
    {
        app.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(20));
        client.Dispose();
    }

    async Task Carry(HttpContext context)
    {
        byte[] request = await ReadAll(context.Request.Body);
        int fault = Roll(12);
        if (fault < 6) Interlocked.Increment(ref faults);
        try
        {
            if (Codes.Length > 0 && Roll(8) == 0)
            {
                Interlocked.Increment(ref faults);
                if (Roll(2) == 0) await Send(context.Request.Path, request);
                await context.Response.WriteAsync($$"""{"statusCode":{{Codes[Roll(Codes.Length)]}}}""");
                return;
            }
            if (fault == 0) throw new HttpRequestException("the request is lost");
            if (fault == 1) await Task.Delay(Roll(60));
            byte[] answer = await Send(context.Request.Path, request);
            if (fault == 2) throw new HttpRequestException("the answer is lost");
            if (fault == 3) answer = await Send(context.Request.Path, request);
            if (fault == 4) _ = SendLater(context.Request.Path, request);
            context.Response.ContentLength = answer.Length;
            await context.Response.Body.WriteAsync(fault == 5 ? answer.AsMemory(0, answer.Length / 2) : answer);
            if (fault == 5) throw new HttpRequestException("the answer is cut");
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            context.Abort();
        }
    }

    /// <summary>A copy that arrives when nobody thinks of it any more.</summary>
    async Task SendLater(string path, byte[] request)
    {
        await Task.Delay(Roll(300));
        try
        {
            await Send(path, request);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or ObjectDisposedException) { }
    }

    async Task<byte[]> Send(string path, byte[] request)
    {
        var server = Server ?? throw new HttpRequestException("there is no server");
        using var response = await client.PostAsync(new Uri(server, path), new ByteArrayContent(request));
        return await response.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync();
    }

    int Roll(int sides)
    {
        lock (random) return random.Next(sides);
    }

    static async Task<byte[]> ReadAll(Stream stream)
    {
        var all = new MemoryStream();
        await stream.CopyToAsync(all);
        return all.ToArray();
    }
}
