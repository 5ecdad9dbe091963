using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Vantrel.DateAndTime;
using Vell.Framework.Data;
using Vell.Game.Online;

namespace Vell.Server.Requests;

/// <summary>Tells games what time it is, and in which country they are played.</summary>
sealed class ServerTime(TimeProvider clock, string countryCode)
{
    public static string Path { get; } = new APIGatewayResources(endpointRootURL: "", VellOnlineEndpointCollection.APIVersion).ServerTimeURL;

    public void Map(IEndpointRouteBuilder routes) => routes.MapPost(Path, Respond);

    public IResult Respond(HttpResponse response)
    {
        var now = clock.GetUtcNow();
        // Replaces the host's time, which differs if the server has another clock.
        response.GetTypedHeaders().Date = now;
        var details = new MutableDataContainer();
        details.SetValue("datenow", DateTimeParser.UTCDateTimeToISO8601DateString(now.UtcDateTime));
        details.SetValue("countrycode", countryCode);
        var content = new MutableDataContainer();
        content.SetValue("details", details);
        return Results.Text(content.ToJSON(), "application/json");
    }
}
