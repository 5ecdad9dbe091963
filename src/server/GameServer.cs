/*
 * Answers the game's requests with one database and one set of loaded content behind all routes.
 * Open constructs the server, which opens the database and begins to load the content, and returns
 * it once the content is there; AddTo then puts the routes into an application. A request that
 * belongs to a session goes through MapSession, which opens its envelope, runs the handler and
 * closes the envelope around the response. Exceptions from any route end in HandleErrors. Dispose
 * closes the database, so requests must have ended before.
 */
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
    /// <summary>
    /// Begins in the constructor. Open awaits it before it hands out the server, so handlers that
    /// await it again get the finished result at once.
    /// </summary>
    readonly Task<GameContent> gameContent;
    readonly Envelope envelope;
    readonly SessionStarts sessionStarts;
    readonly ProfileUpdates profileUpdates;
    readonly AccountLinks accountLinks;
    readonly StoreOrders storeOrders;
    readonly AnalyticsLog analyticsLog;
    readonly ContentHost contentHost;
    readonly RequestReader requestReader = new();

    GameServer(ServerOptions options, TimeProvider clock, ILogger<GameServer> logger)
    {
        this.options = options;
        this.clock = clock;
        // In this constructor, plain "logger" is still the parameter without a rate limit, which
        // GameContent.Load receives. The later objects get the wrapped field through "this".
        this.logger = new RateLimitedLogger(logger, clock);
        database = Database.Open(options.DataFolder, options.SetsDamagedAside);
        // Loading and the content host must get the same folder, because one is given it for the
        // bundles and the other serves from it.
        string bundleFolder = Path.GetFullPath(Path.Combine(options.DataFolder, "bundles"));
        gameContent = GameContent.Load(options, bundleFolder, logger);
        contentHost = new(bundleFolder);
        // The last run may have been killed before it kept a copy. This doesn't delay the start, because loading the content takes longer.
        if (options.SetsDamagedAside) database.KeepCopy();

        var sessions = new Sessions(database, clock);
        var accounts = new Accounts(database, options.HashRounds);
        envelope = new(new MessageEncrypterDecrypter(options.KeyBase), sessions);
        sessionStarts = new(accounts, sessions, options);
        profileUpdates = new(database, sessions, options, this.logger);
        accountLinks = new(accounts);
        storeOrders = new(database, options);
        analyticsLog = new(options.DataFolder, options.LongestAnalytics, this.logger);
    }

    /// <summary>Completes when the server can respond to all requests.</summary>
    public static async Task<GameServer> Open(ServerOptions options, TimeProvider clock, ILogger<GameServer> logger)
    {
        var server = new GameServer(options, clock, logger);
        try
        {
            // If loading fails, the caller never receives an instance to dispose of. The database
            // is therefore closed here before the exception goes on, and LocalServer can open it
            // again in its next attempt.
            await server.gameContent;
            return server;
        }
        catch
        {
            server.Dispose();
            throw;
        }
    }

    /// <summary>
    /// The count is a single row even when there are no accounts, so index 0 exists.
    /// </summary>
    public long CountAccounts() => database.RunInTransaction(() => database.Read("SELECT count(*) FROM account", static row => row.GetInt64(0))[0]);

    public void AddTo(IApplicationBuilder app)
    {
        // Must come first: it only catches what is thrown by the steps added after it.
        app.Use(HandleErrors);
        app.UseRouting();
        app.UseEndpoints(Map);
    }

    void Map(IEndpointRouteBuilder app)
    {
        var addresses = new APIGatewayResources(endpointRootURL: "", VellOnlineEndpointCollection.APIVersion);
        var functions = new LambdaResources(endpointRootURL: "", VellOnlineEndpointCollection.APIVersion);
        new ServerTime(clock, options.CountryCode).Map(app);
        // There is no session yet, so this can't use MapSession. The credential for closing the
        // response comes from the start itself.
        app.MapPost(addresses.StartSessionURL, (HttpRequest request) => requestReader.Process(request, async data =>
        {
            var (response, credential) = await sessionStarts.Start(data, TimeOf(data), request.HttpContext.RequestAborted);
            return envelope.Close(response, credential);
        }, RequestReader.MaxLengthWithoutSession));
        MapSession(app, addresses.UpdateProfileURL, static session => session.Token, async (session, data, now, _) => profileUpdates.Apply((await gameContent).Rules, session, data, now));
        MapSession(app, addresses.LinkProfileURL, static session => session.Token, (session, data, _, cancellation) => accountLinks.HandleRequest(session, data, cancellation));
        MapSession(app, addresses.StoreOrdersURL, static session => session.Token, async (session, data, _, _) =>
            storeOrders.HandleRequest((await gameContent).Rules.Store.Products, session, data));
        // Unlike the other session routes, this one derives its key from the account, not from the
        // token.
        MapSession(app, functions.GetFunctionURL(functions.AnalyticsLambda), static session => session.Account, (_, data, _, _) => Task.FromResult(analyticsLog.Add(data)));
        // The manifest is returned as it is, without an envelope.
        app.MapPost(addresses.AssetBundleManifestURL, (HttpRequest request) => requestReader.Process(
            request, async data => (await gameContent).Live.GetManifestJson(TimeOf(data)), RequestReader.MaxLengthWithoutSession));
        contentHost.Map(app);
    }

    public void Dispose()
    {
        // The copy needs the open database, so it comes before the disposal.
        if (options.SetsDamagedAside) database.KeepCopy();
        database.Dispose();
    }

    /// <summary>
    /// A time given in the request counts only on a server for developers. Otherwise, or if it
    /// can't be parsed, the server's clock decides, in UTC.
    /// </summary>
    DateTime TimeOf(IDataContainer request) =>
        options.ForDevelopers && CommonSessionRequestHeaderParameters.TryParseTimeOverride(request, out var timeOverride) ? timeOverride : clock.GetUtcNow().UtcDateTime;

    /// <summary>Adds the route of a request that belongs to a session.</summary>
    /// <param name="getCredential">Selects the credential from which the encryption key is derived.</param>
    void MapSession(
        IEndpointRouteBuilder app, string address, Func<Session, string> getCredential, Func<Session, IDataContainer, DateTime, CancellationToken, Task<PlainResponse>> handleRequest) =>
        app.MapPost(address, (HttpRequest request) => requestReader.Process(request, async message =>
        {
            // Without a session there is no credential to encrypt with, so the refusal is closed
            // with null.
            if (envelope.Open(message, getCredential) is not var (session, data))
                return envelope.Close(new((int)SystemStatusCode.SessionFailure_InvalidSessionToken), credential: null);
            // The time is read from the outer message, not from the data inside the envelope. The
            // response uses the same credential as the request.
            return envelope.Close(await handleRequest(session, data, TimeOf(message), request.HttpContext.RequestAborted), getCredential(session));
        }));

    /// <summary>
    /// The order of the handlers matters: a database error in a request that the client has already
    /// aborted counts as a disconnection and is neither logged nor answered.
    /// </summary>
    async Task HandleErrors(HttpContext context, RequestDelegate next)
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
            string reason = error is TooBusyException ? error.Message : $"the database in {options.DataFolder} can't be used: {error.Message}";
            logger.LogError("A player was asked to try again: {Reason}", reason);
            // The game asks the player to try again. Nothing is lost.
            string busy = envelope.Close(new((int)SystemStatusCode.ServerFailure_ServerBusy), credential: null);
            // The HTTP status stays at 200; only the status code in the body tells the game that
            // the server is busy.
            await Results.Text(busy, "application/json").ExecuteAsync(context);
        }
        catch (Exception error)
        {
            logger.LogError(error, "The request {Path} failed", context.Request.Path);
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }
}
