namespace Vell.Game.Online;

/// <summary>The addresses of the server's operations; with an empty root their paths.</summary>
public sealed class APIGatewayResources(string endpointRootURL, string apiVersion)
{
    public string EndpointRootURL { get; } = endpointRootURL;
    public string APIVersion { get; } = apiVersion;

    public string AssetBundleManifestURL => URL("assetbundleschedule");
    public string StartSessionURL => URL("startsession");
    public string UpdateProfileURL => URL("updateprofile");
    public string LinkProfileURL => URL("linkuserprofile");
    public string StoreOrdersURL => URL("storeorders");
    public string ServerTimeURL => URL("timeserver");

    string URL(string operation) => $"{EndpointRootURL}/{APIVersion}/{operation}/";
}
