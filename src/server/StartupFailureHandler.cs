using Microsoft.AspNetCore.Http;
using Vell.Framework.Online;
using Vell.Server.Storage;

namespace Vell.Server;

/// <summary>Stands in for a game's own server that can't start: it tells players why, who would look for their network otherwise.</summary>
static class StartupFailureHandler
{
    public static RequestDelegate For(Exception reason)
    {
        var status = reason is NewerDatabaseException ? SystemStatusCode.SessionFailure_AppUpdateRequired : SystemStatusCode.ServerFailure_ServerDown;
        return Results.Text($$"""{"statusCode":{{(int)status}}}""", "application/json").ExecuteAsync;
    }
}
