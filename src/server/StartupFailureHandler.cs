using Microsoft.AspNetCore.Http;
using Vell.Framework.Online;
using Vell.Server.Storage;

namespace Vell.Server;

/// <summary>Replaces the game's own server if that can't start, and reports the reason to the game. Players would otherwise suspect their network.</summary>
static class StartupFailureHandler
{
    public static RequestDelegate For(Exception reason)
    {
        var status = reason is NewerDatabaseException ? SystemStatusCode.SessionFailure_AppUpdateRequired : SystemStatusCode.ServerFailure_ServerDown;
        return Results.Text($$"""{"statusCode":{{(int)status}}}""", "application/json").ExecuteAsync;
    }
}
