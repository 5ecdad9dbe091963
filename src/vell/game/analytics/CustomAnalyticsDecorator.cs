/*
 * Stamps an event with shared parameters by writing them directly into it. Apart from the device
 * information, which is created once, the values are read anew at each call, so the timestamp is
 * the time of decoration and the user ID can appear partway through a session.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.Util.Promise;
using Vantrel.DateAndTime;
using Vell.Framework.Online;
using Vell.Game.Online;
using static Vell.Game.Analytics.VellAnalyticsContexts;

namespace Vell.Game.Analytics;

/// <summary>Adds the parameters that all events share: the time, the player, the device and the build.</summary>
public sealed class CustomAnalyticsDecorator(
    Deferred<PlayerSessionInitResult> promiseInit, ITimeService timeService, IBuildNumber buildNumber, IRuntimeBuildVersion buildVersion,
    GeoLocationService geoLocationService, World world, [InjectOptional] IUserProfileStoredCredentials? storedCreds)
{
    readonly DeviceInfo _deviceInfo = new();

    public void DecorateEvent(IAnalyticsEvent analyticsEvent)
    {
        analyticsEvent.SetParam(VellAnalyticsEvents.EventType, analyticsEvent.EventName);
        analyticsEvent.SetParam(GlobalParams.Timestamp, DateTimeParser.UTCDateTimeToISO8601DateString(timeService.UnadjustedCurrentGlobalUTCDateTime));
        // Before the session is initialised, the ID from stored credentials stands in, if there
        // are any. With neither source, the parameter is left out instead of being sent empty.
        string? userID = promiseInit.IsResolved() ? promiseInit.Result.UserID : storedCreds?.StoredUserID;
        if (!string.IsNullOrEmpty(userID)) analyticsEvent.SetParam(SessionParams.UserID, userID);
        analyticsEvent.SetParam(SessionParams.InstallationID, world.Device.Id);
        analyticsEvent.SetParam(VellAnalyticsEvents.DeviceParams.Platform, _deviceInfo.OperatingSystem);
        analyticsEvent.SetParam(SessionParams.UserFacingVersion, buildVersion.BuildVersionString);
        analyticsEvent.SetParam(SessionParams.BuildNumber, buildNumber.BuildNumber);
        analyticsEvent.SetParam(GlobalParams.UserCountry, geoLocationService.CountryCode);
    }
}
