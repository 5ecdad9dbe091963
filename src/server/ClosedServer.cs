using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Vell.Framework.Online;
using Vell.Server.Requests;
using Vell.Server.Storage;

namespace Vell.Server;

/// <summary>Stands in for a game's own server that can't start: it tells players why, who would look for their network otherwise.</summary>
static class ClosedServer
{
    public static async Task<WebApplication> Start(WebApplicationBuilder builder, ServerOptions options, TimeProvider clock, Exception reason)
    {
        builder.WebHost.UseUrls(options.Address);
        var status = reason is NewerDatabaseException ? SystemStatusCode.SessionFailure_AppUpdateRequired : SystemStatusCode.ServerFailure_ServerDown;
        string answer = $$"""{"statusCode":{{(int)status}}}""";
        var app = builder.Build();
        new ServerTime(clock, options.CountryCode).Map(app);
        app.MapFallback(() => Results.Text(answer, "application/json"));
        await app.StartAsync();
        return app;
    }
}
