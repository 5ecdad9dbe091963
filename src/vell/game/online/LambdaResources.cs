namespace Vell.Game.Online;

/// <summary>The functions that the server runs on their own, away from the player's session.</summary>
public sealed class LambdaResources(string endpointRootURL, string apiVersion)
{
    public string APIVersion { get; } = apiVersion;
    public string AnalyticsLambda => "FirehoseLambdaRelay";

    /// <summary>Where a function is called; with an empty root its path.</summary>
    public string GetFunctionURL(string functionName) => $"{endpointRootURL}/{APIVersion}/function/{functionName}/";
}
