using System.Collections.Concurrent;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Vell.Server.Content;

namespace Vell.Server.Tests.Content;

/// <summary>The content host on a free port of this machine. It can cut connections and send corrupt data.</summary>
sealed class TestHost : IDisposable
{
    readonly WebApplication app;

    public TestHost(string folder)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        builder.Logging.ClearProviders();
        app = builder.Build();
        app.Use(Serve);
        app.UseRouting();
        new ContentHost(folder).Map(app);
        app.Start();
        Address = app.Urls.First() + ContentHost.Path;
    }

    public string Address { get; }

    /// <summary>The last part of the path of each request, with the position from which it asked for data.</summary>
    public ConcurrentQueue<(string Name, long From)> Requests { get; } = [];

    /// <summary>For each of the next responses with the bundle "spring": how many bytes are sent before the connection breaks.</summary>
    public Queue<int> BytesUntilCut { get; } = [];

    /// <summary>Whether the first byte of the bundle "spring" is corrupted.</summary>
    public bool CorruptsBundle { get; set; }

    public void Dispose() => app.DisposeAsync().AsTask().Wait();

    Task Serve(HttpContext context, RequestDelegate next)
    {
        string name = context.Request.Path.Value!.Split('/')[^1];
        Requests.Enqueue((name, context.Request.GetTypedHeaders().Range?.Ranges.First().From ?? 0));
        if (name == "spring" && (CorruptsBundle || BytesUntilCut.Count > 0))
            context.Response.Body = new FaultyBody(context, BytesUntilCut.TryDequeue(out int bytes) ? bytes : int.MaxValue, CorruptsBundle);
        return next(context);
    }

    /// <summary>A response body that corrupts the first byte or breaks the connection.</summary>
    sealed class FaultyBody(HttpContext context, int bytesUntilCut, bool isCorrupted) : MemoryStream
    {
        readonly Stream connection = context.Response.Body;
        bool hasWritten;

        public override async ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default)
        {
            byte[] bytes = buffer[..Math.Min(buffer.Length, bytesUntilCut)].ToArray();
            if (isCorrupted && !hasWritten && bytes.Length > 0) bytes[0] ^= 1;
            hasWritten = true;
            bytesUntilCut -= bytes.Length;
            await connection.WriteAsync(bytes, cancellation);
            if (bytesUntilCut > 0) return;
            await connection.FlushAsync(cancellation);
            // Gives the data time to arrive before the connection is aborted.
            await Task.Delay(50, CancellationToken.None);
            context.Abort();
        }

        public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancellation) => WriteAsync(buffer.AsMemory(offset, count), cancellation).AsTask();
        public override Task FlushAsync(CancellationToken cancellation) => connection.FlushAsync(cancellation);
    }
}
