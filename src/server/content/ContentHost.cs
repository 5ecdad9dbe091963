using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Vell.Framework.AssetBundles;
using Vell.Game.Online;

namespace Vell.Server.Content;

/// <summary>Serves packed bundles from a folder, with support for resumed downloads. The bundles are the same for every version and platform.</summary>
public sealed class ContentHost(string folder)
{
    /// <summary>Relative to the server's address.</summary>
    public const string Path = VellOnlineEndpointCollection.AssetBundlePath;

    public void Map(IEndpointRouteBuilder routes) => routes.MapGet(Path + "{version}/{platform}/bundles/{**name}", SendBundle);

    IResult SendBundle(HttpRequest request, string name)
    {
        if (request.Headers[ContentHostMarker.HeaderName] != ContentHostMarker.HeaderValue) return Results.StatusCode(StatusCodes.Status403Forbidden);
        if (!AssetBundleManifest.IsValidName(name)) return Results.NotFound();
        string file = System.IO.Path.Combine(folder, name);
        return File.Exists(file) ? Results.File(file, "application/octet-stream", enableRangeProcessing: true) : Results.NotFound();
    }
}
