/*
 * Builds a text of four lines, or five outside production, where the abbreviation of the
 * environment follows the version. The last line is the user id, which stays empty if there is
 * neither a session nor a stored account.
 */
using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.Online;

namespace Vell.Game.Online;

/// <summary>The details that support needs to help a player.</summary>
public sealed class UserDebugDetails(
    ISessionCredentialsProvider sessionCreds, IRuntimeBuildVersion runtimeBuildVersion, IBuildNumber buildNumber, VellOnlineEndpoint endpoint)
{
    readonly DeviceInfo deviceInfo = new();

    public string GenerateMultiLineDetailsString()
    {
        string version = $"{runtimeBuildVersion.BuildVersionString} ({buildNumber.BuildNumber})";
        if (!endpoint.IsProduction) version += $"\n{endpoint.Abbreviation}";
        return $"{version}\n{deviceInfo.OperatingSystem} {deviceInfo.OperatingSystemVersion}\n{deviceInfo.Model}\n{sessionCreds.UserID}";
    }
}
