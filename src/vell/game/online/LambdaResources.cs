namespace Vell.Game.Online;

/// <summary>The server's functions that run independently of the player's session.</summary>
public sealed class LambdaResources(string endpointRootURL, string apiVersion)
{
    public string APIVersion { get; } = apiVersion;
    public string AnalyticsLambda => "FirehoseLambdaRelay";

    /// <summary>Returns the URL of a function, or only its path if the root is empty.</summary>
    public string GetFunctionURL(string functionName) => $"{endpointRootURL}/{APIVersion}/function/{functionName}/";
}
