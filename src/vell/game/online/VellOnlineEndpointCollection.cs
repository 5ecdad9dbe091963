/*
 * Builds the four server environments from one address and finds them by source, abbreviation or
 * type. The constructor checks the address and reduces it to a root without a trailing slash, from
 * which Make creates each endpoint. The endpoints therefore differ only in type, abbreviation and
 * production flag, not in their URLs.
 */
using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>All server environments. They share the address that the program was started with.</summary>
public sealed class VellOnlineEndpointCollection : IOnlineEndpointCollection
{
    /// <summary>A part of each operation's URL, which changes when the operations become incompatible with older games.</summary>
    public const string APIVersion = "api1";
    /// <summary>
    /// Starts with a slash, so it must follow a root that doesn't end with one.
    /// </summary>
    public const string AssetBundlePath = "/asset-bundle/";

    /// <param name="server">Must use HTTPS, unless it is on this machine.</param>
    public VellOnlineEndpointCollection(ServerAddress server)
    {
        // AbsoluteUri ends with a slash if the address is a bare host. Without trimming, the URLs
        // joined to it would contain two slashes in a row.
        string root = SecureAddress.Check(server.Url).AbsoluteUri.TrimEnd('/');
        SandboxEndpoint = Make(EndpointType.Development, "snd");
        // Has the type Live, so it lists the same asset bundles as production and none that are in
        // development.
        StagingEndpoint = Make(EndpointType.Live, "stg");
        ProductionEndpoint = Make(EndpointType.Live, "prd", isProduction: true);
        LocalhostEndpoint = Make(EndpointType.Development, "lh");
        AllEndpoints = [SandboxEndpoint, StagingEndpoint, ProductionEndpoint, LocalhostEndpoint];

        VellOnlineEndpoint Make(EndpointType type, string abbreviation, bool isProduction = false) =>
            new(type, isProduction, abbreviation, root, APIVersion, root + AssetBundlePath);
    }

    public IReadOnlyList<VellOnlineEndpoint> AllEndpoints { get; }
    public VellOnlineEndpoint SandboxEndpoint { get; }
    public VellOnlineEndpoint StagingEndpoint { get; }
    public VellOnlineEndpoint ProductionEndpoint { get; }
    public VellOnlineEndpoint LocalhostEndpoint { get; }

    public IEnumerable<IOnlineEndpoint> EndpointEnumerable => AllEndpoints;
    public int NumEndpoints => AllEndpoints.Count;
    public IOnlineEndpoint DefaultEndpoint => ProductionEndpoint;

    /// <summary>
    /// Gives null for an unknown abbreviation. Upper and lower case are told apart.
    /// </summary>
    public IOnlineEndpoint? GetEndpointForAbbreviation(string abbreviation) =>
        AllEndpoints.FirstOrDefault(endpoint => endpoint.Abbreviation == abbreviation);

    public IEnumerable<IOnlineEndpoint> GetEndpoints(EndpointType type) => AllEndpoints.Where(endpoint => endpoint.Type == type);

    /// <summary>
    /// Production is the fallback for a value that isn't listed.
    /// </summary>
    public VellOnlineEndpoint GetEndpoint(VellOnlineEndpointSource source) => source switch
    {
        VellOnlineEndpointSource.Sandbox => SandboxEndpoint,
        VellOnlineEndpointSource.Staging => StagingEndpoint,
        VellOnlineEndpointSource.Localhost => LocalhostEndpoint,
        _ => ProductionEndpoint,
    };
}
