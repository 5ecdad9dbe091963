using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Console;
using Vell.Engine;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Server.Requests;

namespace Vell.Server;

/// <summary>
/// A server in the game's own process, on a free port that only this machine can reach. Its address is available at once. It starts in the
/// background, and earlier requests wait. If it fails to start, it tries again each time the game restarts.
/// </summary>
public sealed class LocalServer : IDisposable
{
    readonly ServerOptions options;
    readonly TimeProvider clock;
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    readonly Task<WebApplication> application;
    readonly Lock openingLock = new();

    /// <summary>Null until it has opened successfully.</summary>
    GameServer? server;

    /// <summary>The latest attempt to open the server. Its result handles all requests. After a failure, it reports the reason.</summary>
    Task<RequestDelegate>? opening;

    public LocalServer(ServerOptions options, TimeProvider? clock = null)
    {
        (this.options, this.clock) = (options, clock ?? TimeProvider.System);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        Address = new(new($"http://{socket.LocalEndPoint}"), options.KeyBase) { IsInProcess = true };
        // Keeps the context of the calling thread, such as its world's log, from flowing into the server's tasks.
        using (ExecutionContext.SuppressFlow()) application = Task.Run(Start);
        ServerHttp.WarmUp(new(Address.Url, ServerTime.Path));
    }

    public ServerAddress Address { get; }

    public void Dispose()
    {
        // Runs on another thread, because the game's thread is blocked here.
        Task.Run(Stop).Wait();
        // The last request may have started another attempt.
        opening!.Wait();
        server?.Dispose();
        socket.Dispose();
    }

    async Task<WebApplication> Start()
    {
        var app = CreateBuilder().Build();
        var time = new ServerTime(clock, options.CountryCode);
        StartOpeningIfNeeded(app);
        app.Run(async context =>
        {
            bool isTimeRequest = context.Request.Path == ServerTime.Path;
            // Each start of the game begins with a POST request for the time. The warm-up request, which may arrive at any time later, is a GET request.
            if (isTimeRequest && HttpMethods.IsPost(context.Request.Method)) StartOpeningIfNeeded(app);
            await (isTimeRequest ? time.Respond(context.Response).ExecuteAsync(context) : (await opening!)(context));
        });
        await app.StartAsync();
        return app;
    }

    /// <summary>Lets pending requests finish first, because the game would log an error otherwise.</summary>
    async Task Stop()
    {
        await using var app = await application;
        // Waits for the opening server, which uses services that are disposed of with the application.
        await opening!;
        await app.StopAsync(TimeSpan.FromSeconds(2));
    }

    void StartOpeningIfNeeded(WebApplication app)
    {
        lock (openingLock)
            if (opening is not { IsCompleted: false } && server == null) opening = Task.Run(() => Open(app));
    }

    async Task<RequestDelegate> Open(WebApplication app)
    {
        try
        {
            server = await GameServer.Open(options, clock, app.Services.GetRequiredService<ILogger<GameServer>>());
            var branch = ((IApplicationBuilder)app).New();
            server.AddTo(branch);
            return branch.Build();
        }
        catch (Exception error)
        {
            ErrorOutput.Write($"The game's server can't start: {error.Message}");
            return StartupFailureHandler.For(error);
        }
    }

    WebApplicationBuilder CreateBuilder()
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseUrls(Address.Url.ToString()).UseKestrelCore().UseSockets(sockets => sockets.CreateBoundListenSocket = _ => socket)
            .ConfigureKestrel(kestrel => kestrel.Limits.MaxRequestBodySize = options.LongestRequest);
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, EmbeddedHostLifetime>();
        builder.Logging.AddSimpleConsole().SetMinimumLevel(LogLevel.Warning);
        builder.Services.Configure<ConsoleLoggerOptions>(static console => console.LogToStandardErrorThreshold = LogLevel.Trace);
        return builder;
    }
}
