using System.Collections.Concurrent;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Vell.Server.Content;

namespace Vell.Server.Tests.Content;

/// <summary>The content host on a free port of this machine, over a connection that can be made bad.</summary>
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

    /// <summary>The last part of each address with the first byte that was asked for.</summary>
    public ConcurrentQueue<(string Name, long From)> Requests { get; } = [];

    /// <summary>How many bytes of the bundle "spring" an answer gets through before the connection breaks, answer by answer.</summary>
    public Queue<int> Cuts { get; } = [];

    /// <summary>Changes its first byte.</summary>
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

        public override async ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancel = default)
        {
            byte[] sent = buffer[..Math.Min(buffer.Length, left)].ToArray();
            if (damages && !hasBegun && sent.Length > 0) sent[0] ^= 1;
            hasBegun = true;
            left -= sent.Length;
            await connection.WriteAsync(sent, cancel);
            if (left > 0) return;
            await connection.FlushAsync(cancel);
            // What was sent should arrive before the end does.
            await Task.Delay(50, CancellationToken.None);
            context.Abort();
        }

        public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancel) => WriteAsync(buffer.AsMemory(offset, count), cancel).AsTask();
        public override Task FlushAsync(CancellationToken cancel) => connection.FlushAsync(cancel);
    }
}
