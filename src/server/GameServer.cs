using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.Logging;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Server.Changes;
using Vell.Server.Content;
using Vell.Server.Players;
using Vell.Server.Requests;
using Vell.Server.Storage;
using Vell.Server.Store;

namespace Vell.Server;

/// <summary>Everything that the server does, as routes of a web application.</summary>
sealed class GameServer : IDisposable
{
    readonly ServerOptions options;
    readonly TimeProvider clock;
    readonly ILogger logger;
    readonly Database database;
    readonly Task<GameContent> content;
    readonly Envelope envelope;
    readonly SessionStarts starts;
    readonly ProfileUpdates updates;
    readonly AccountLinks links;
    readonly StoreOrders orders;
    readonly AnalyticsLog analytics;
    readonly ContentHost host;
    readonly RequestReader requests = new();

    GameServer(ServerOptions options, TimeProvider clock, ILogger<GameServer> logger)
    {
        this.options = options;
        this.clock = clock;
        this.logger = new RateLimitedLogger(logger, clock);
        database = Database.Open(options.DataFolder, options.SetsDamagedAside);
        string bundleFolder = Path.GetFullPath(Path.Combine(options.DataFolder, "bundles"));
        content = GameContent.Load(options, bundleFolder, logger);
        host = new(bundleFolder);

        var sessions = new Sessions(database, clock);
        var accounts = new Accounts(database, options.HashRounds);
        envelope = new(new(options.KeyBase), sessions);
        starts = new(accounts, sessions, options);
        updates = new(database, sessions, options, this.logger);
        links = new(accounts);
        orders = new(database, options);
        analytics = new(options.DataFolder, options.LongestAnalytics, this.logger);
    }

    /// <summary>Completes when the server can answer all requests.</summary>
    public static async Task<GameServer> Open(ServerOptions options, TimeProvider clock, ILogger<GameServer> logger)
    {
        var server = new GameServer(options, clock, logger);
        try
        {
            await server.content;
            return server;
        }
        catch
        {
            server.Dispose();
            throw;
        }
    }

    public void AddTo(IApplicationBuilder app)
    {
        app.Use(HandleTrouble);
        app.UseRouting();
        app.UseEndpoints(Map);
    }

    void Map(IEndpointRouteBuilder app)
    {
        var addresses = new APIGatewayResources("", VellOnlineEndpointCollection.APIVersion);
        var functions = new LambdaResources("", VellOnlineEndpointCollection.APIVersion);
        new ServerTime(clock, options.CountryCode).Map(app);
        app.MapPost(addresses.StartSessionURL, (HttpRequest request) => requests.Answer(request, async data =>
        {
            var (reply, keyBasis) = await starts.Start(data, TimeOf(data), request.HttpContext.RequestAborted);
            return envelope.Close(reply, keyBasis);
        }, RequestReader.LongestWithoutSession));
        MapSession(app, addresses.UpdateProfileURL, static session => session.Token, async (session, data, now, _) => updates.Apply((await content).Rules, session, data, now));
        MapSession(app, addresses.LinkProfileURL, static session => session.Token, (session, data, _, cancellation) => links.Answer(session, data, cancellation));
        MapSession(app, addresses.StoreOrdersURL, static session => session.Token, async (session, data, _, _) =>
            orders.Answer((await content).Rules.Store.Products, session, data));
        MapSession(app, functions.GetFunctionURL(functions.AnalyticsLambda), static session => session.Account, (_, data, _, _) => Task.FromResult(analytics.Add(data)));
        app.MapPost(addresses.AssetBundleManifestURL, (HttpRequest request) => requests.Answer(
            request, async data => (await content).Live.GetManifestJson(TimeOf(data)), RequestReader.LongestWithoutSession));
        host.Map(app);
    }

    public void Dispose() => database.Dispose();

    DateTime TimeOf(IDataContainer request) =>
        options.ForDevelopers && CommonSessionRequestHeaderParameters.TryParseTimeOverride(request, out var timeOverride) ? timeOverride : clock.GetUtcNow().UtcDateTime;

    void MapSession(
        IEndpointRouteBuilder app, string address, Func<Session, string> keyOf, Func<Session, IDataContainer, DateTime, CancellationToken, Task<PlainResponse>> answer) =>
        app.MapPost(address, (HttpRequest request) => requests.Answer(request, async message =>
        {
            if (envelope.Open(message, keyOf) is not var (session, data))
                return envelope.Close(new((int)SystemStatusCode.SessionFailure_InvalidSessionToken), null);
            return envelope.Close(await answer(session, data, TimeOf(message), request.HttpContext.RequestAborted), keyOf(session));
        }));

    async Task HandleTrouble(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (BadHttpRequestException error)
        {
            // Not logged, because anybody could fill the log with such requests.
            context.Response.StatusCode = error.StatusCode;
        }
        catch (Exception error) when (error is ConnectionResetException || context.RequestAborted.IsCancellationRequested)
        {
            // The client has disconnected, which phones often do.
        }
        catch (Exception error) when (error is TooBusyException || Database.IsTransientError(error))
        {
            logger.LogError("Players have to wait: {Reason}", error.Message);
            // The game asks the player to try again. Nothing is lost.
            string busy = envelope.Close(new((int)SystemStatusCode.ServerFailure_ServerBusy), null);
            await Results.Text(busy, "application/json").ExecuteAsync(context);
        }
        catch (Exception error)
        {
            logger.LogError(error, "{Path} failed", context.Request.Path);
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }
}
