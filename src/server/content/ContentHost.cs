using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Vell.Framework.AssetBundles;
using Vell.Game.Online;

namespace Vell.Server.Content;

/// <summary>Hands out packed bundles from a folder with a folder for each version and platform, whole or from where a download broke off.</summary>
public sealed class ContentHost(string folder)
{
    /// <summary>Clients put it behind the server's address.</summary>
    public const string Path = VellOnlineEndpointCollection.AssetBundlePath;

    public void Map(IEndpointRouteBuilder routes) => routes.MapGet(Path + "{version}/{platform}/bundles/{**name}", Answer);

    public static string FolderOf(string folder, string version, string platform) => System.IO.Path.Combine(folder, version, platform, "bundles");

    IResult Answer(HttpRequest request, string version, string platform, string name)
    {
        if (request.Headers[ContentHostMarker.HeaderName] != ContentHostMarker.HeaderValue) return Results.StatusCode(StatusCodes.Status403Forbidden);
        if (!AssetBundleManifest.IsValidName($"{version}/{platform}/{name}")) return Results.NotFound();
        string file = System.IO.Path.Combine(FolderOf(folder, version, platform), name);
        return File.Exists(file) ? Results.File(file, "application/octet-stream", enableRangeProcessing: true) : Results.NotFound();
    }
}
