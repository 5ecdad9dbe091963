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

    /// <summary>The last part of the path of each request, with the first byte that it asked for.</summary>
    public ConcurrentQueue<(string Name, long From)> Requests { get; } = [];

    /// <summary>For each of the next answers with the bundle "spring": how many bytes are sent before the connection breaks.</summary>
    public Queue<int> Cuts { get; } = [];

    /// <summary>Whether the first byte of the bundle "spring" is corrupted.</summary>
    public bool Damages { get; set; }

    public void Dispose() => app.DisposeAsync().AsTask().Wait();

    Task Serve(HttpContext context, RequestDelegate next)
    {
        string name = context.Request.Path.Value!.Split('/')[^1];
        Requests.Enqueue((name, context.Request.GetTypedHeaders().Range?.Ranges.First().From ?? 0));
        if (name == "spring" && (Damages || Cuts.Count > 0))
            context.Response.Body = new BadConnection(context, Cuts.TryDequeue(out int cut) ? cut : int.MaxValue, Damages);
        return next(context);
    }

    sealed class BadConnection(HttpContext context, int left, bool damages) : MemoryStream
    {
        readonly Stream connection = context.Response.Body;
        bool hasBegun;

        public override async ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default)
        {
            byte[] bytes = buffer[..Math.Min(buffer.Length, left)].ToArray();
            if (damages && !hasBegun && bytes.Length > 0) bytes[0] ^= 1;
            hasBegun = true;
            left -= bytes.Length;
            await connection.WriteAsync(bytes, cancellation);
            if (left > 0) return;
            await connection.FlushAsync(cancellation);
            // Gives the data time to arrive before the connection is aborted.
            await Task.Delay(50, CancellationToken.None);
            context.Abort();
        }

        public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancellation) => WriteAsync(buffer.AsMemory(offset, count), cancellation).AsTask();
        public override Task FlushAsync(CancellationToken cancellation) => connection.FlushAsync(cancellation);
    }
}
