namespace Vell.Game.Online;

/// <summary>The URLs of the server's operations, or only their paths if the root is empty.</summary>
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
