using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Console;
using Vell.Engine;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Server;

/// <summary>
/// A server in the game's own process, on a free port that only this machine reaches. It has an address at once and gets ready in the
/// background; whoever calls earlier waits.
/// </summary>
public sealed class LocalServer : IDisposable
{
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    readonly Task<WebApplication> application;

    public LocalServer(ServerOptions options, TimeProvider? clock = null)
    {
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        Address = new(new($"http://{socket.LocalEndPoint}"), options.KeyBase);
        // Nothing that belongs to the calling thread, such as the log of its world, goes along.
        using (ExecutionContext.SuppressFlow()) application = Task.Run(() => Start(options, clock ?? TimeProvider.System));
        ServerHttp.WarmUp(new(Address.Address, new APIGatewayResources("", VellOnlineEndpointCollection.APIVersion).ServerTimeURL));
    }

    public ServerAddress Address { get; }

    public void Dispose()
    {
        if (application.ContinueWith(static task => task.IsCompletedSuccessfully).Result) application.Result.DisposeAsync().AsTask().Wait();
        socket.Dispose();
    }

    async Task<WebApplication> Start(ServerOptions options, TimeProvider clock)
    {
        options.Address = Address.Address.ToString();
        try
        {
            return await GameServer.Start(MakeBuilder(), options, clock);
        }
        catch (Exception error)
        {
            ErrorOutput.Write($"The game's server can't start: {error.Message}");
            return await ClosedServer.Start(MakeBuilder(), options, clock, error);
        }
    }

    WebApplicationBuilder MakeBuilder()
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().UseSockets(sockets => sockets.CreateBoundListenSocket = _ => socket);
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, QuietLifetime>();
        builder.Logging.AddSimpleConsole().SetMinimumLevel(LogLevel.Warning);
        builder.Services.Configure<ConsoleLoggerOptions>(static console => console.LogToStandardErrorThreshold = LogLevel.Trace);
        return builder;
    }
}
