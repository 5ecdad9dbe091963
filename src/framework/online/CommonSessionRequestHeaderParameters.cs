using Vell.Framework.AssetBundles;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>What every request of a session tells in clear about the program that sends it.</summary>
public sealed class CommonSessionRequestHeaderParameters(IRuntimeBuildVersion buildVersion, ITimeService timeService, IBuildNumber buildNumber)
{
    public void ApplyParameters(IMutableDataContainer container)
    {
        container.SetValue("appVersion", buildVersion.BuildVersionString);
        container.SetValue("buildNumber", buildNumber.BuildNumber);
        container.SetValue("platform", ApplicationPlatformProvider.GetCurrentPlatformName() ?? "");
        if (timeService.HasDebugTimeOverride)
            container.SetValue("currentTimeOverride", LiveAssetBundleHelper.FormatDateForServerTime(timeService.CurrentGlobalUTCDateTime));
    }

    public static bool TryParseStatusCode(IDataContainer container, out int statusCode) => container.TryGetIntValue("statusCode", out statusCode);
}
