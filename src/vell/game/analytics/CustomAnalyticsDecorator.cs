using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Util.Promise;
using Vantrel.DateAndTime;
using Vell.Framework.Online;
using Vell.Game.Online;
using static Vell.Game.Analytics.VellAnalyticsContexts;

namespace Vell.Game.Analytics;

/// <summary>Writes on every event what all of them tell: when, who, and on which build.</summary>
public sealed class CustomAnalyticsDecorator(
    Deferred<PlayerSessionInitResult> promiseInit, ITimeService timeService, IBuildNumber buildNumber, IRuntimeBuildVersion buildVersion,
    GeoLocationService geoLocationService, World world, [InjectOptional] IUserProfileStoredCredentials? storedCreds)
{
    readonly DeviceInfo _deviceInfo = new();

    public void DecorateEvent(IAnalyticsEvent evt)
    {
        evt.SetParam(VellAnalyticsEvents.EventType, evt.EventName);
        evt.SetParam(GlobalParams.Timestamp, DateTimeParser.UTCDateTimeToISO8601DateString(timeService.UnadjustedCurrentGlobalUTCDateTime));
        string? userID = promiseInit.IsResolved() ? promiseInit.Result.UserID : storedCreds?.StoredUserID;
        if (!string.IsNullOrEmpty(userID)) evt.SetParam(SessionParams.UserID, userID);
        evt.SetParam(SessionParams.InstallationID, world.Device.Id);
        evt.SetParam(VellAnalyticsEvents.DeviceParams.Platform, _deviceInfo.OperatingSystem);
        evt.SetParam(SessionParams.UserFacingVersion, buildVersion.BuildVersionString);
        evt.SetParam(SessionParams.BuildNumber, buildNumber.BuildNumber);
        evt.SetParam(GlobalParams.UserCountry, geoLocationService.CountryCode);
    }
}
