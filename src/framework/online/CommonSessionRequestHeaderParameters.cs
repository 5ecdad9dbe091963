using System.Globalization;
using Vell.Framework.AssetBundles;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>The unencrypted header of every session request: app version, build number and platform of the sender.</summary>
public sealed class CommonSessionRequestHeaderParameters(IRuntimeBuildVersion buildVersion, ITimeService timeService, IBuildNumber buildNumber)
{
    internal const string TimeOverride = "currentTimeOverride";

    public void ApplyParameters(IMutableDataContainer container)
    {
        container.SetValue("appVersion", buildVersion.BuildVersionString);
        container.SetValue("buildNumber", buildNumber.BuildNumber);
        container.SetValue("platform", ApplicationPlatformProvider.GetCurrentPlatformName() ?? "");
        if (timeService.HasDebugTimeOverride)
            container.SetValue(TimeOverride, LiveAssetBundleHelper.FormatDateForServerTime(timeService.CurrentGlobalUTCDateTime));
    }

    /// <summary>Called by the server: reads the time that a developer has set in the game, if any.</summary>
    public static bool TryParseTimeOverride(IDataContainer container, out DateTime time) => DateTime.TryParse(
        container.GetStringValue(TimeOverride), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out time);

    /// <summary>Called by the game: reads the status code from the header of a response.</summary>
    public static bool TryParseStatusCode(IDataContainer container, out int statusCode) => container.TryGetIntValue("statusCode", out statusCode);
}
