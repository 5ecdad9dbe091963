using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.UserAttribution;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;
using static Vell.Game.Analytics.VellAnalyticsContexts;
using static Vell.Game.Analytics.VellAnalyticsEvents;

namespace Vell.Game.Analytics;

/// <summary>Tells that a session began, and with every later event how long the player has played.</summary>
public sealed class SessionAnalytics
{
    /// <summary>Time without events is mostly time away from the game.</summary>
    const double MaxMinutesPlayedPerEvent = 10;

    readonly IAnalyticsEventContext _analyticsContext;
    readonly AnalyticsEventFactory _analyticsEventFactory;
    readonly ITimeService _timeService;
    PlayerSessionInitResult? _sessionInitResult;
    DateTime _lastMeasuredMinsPlayedDate;
    double _lastReportedMinsPlayed;

    public SessionAnalytics(
        IAnalyticsEventContext analyticsContext, AnalyticsEventFactory analyticsEventFactory, ITimeService timeService,
        Deferred<PlayerSessionInitResult> sessionInit, IPromise<UserAttributionDetails> attribution)
    {
        _analyticsContext = analyticsContext;
        _analyticsEventFactory = analyticsEventFactory;
        _timeService = timeService;
        analyticsContext.OnWillReadParameters += UpdateContext;
        sessionInit.Done(session =>
        {
            BeginSession(session);
            if (session.IsNewUser) attribution.Done(ReportAttribution);
        });
    }

    void BeginSession(PlayerSessionInitResult session)
    {
        _sessionInitResult = session;
        _lastMeasuredMinsPlayedDate = _timeService.CurrentGlobalUTCDateTime;
        _lastReportedMinsPlayed = session.TotalSecondsPlayed / 60;
        _analyticsContext.SetParam(SessionParams.SessionNumber, session.SessionNumber);

        var device = new DeviceInfo();
        var started = _analyticsEventFactory.Create(SessionStarted.EventType, true);
        started.SetParam(DeviceParams.Type, DeviceParams.TypeToString(device.Type));
        started.SetParam(DeviceParams.OSVersion, device.OperatingSystemVersion);
        started.SetParam(DeviceParams.Model, device.Model);
        started.SetParam(DeviceParams.ScreenSizeInches, device.ScreenSizeInInches);
        started.SetParam(DeviceParams.ScreenWidthPixels, device.ScreenWidthInPixels);
        started.Report();
    }

    void ReportAttribution(UserAttributionDetails details)
    {
        var attributed = _analyticsEventFactory.Create(Attribution.EventType, true);
        attributed.SetParam(Attribution.Status, Attribution.AttributionStatusToString(details.Status));
        attributed.SetParam(Attribution.Campaign, details.Campaign);
        attributed.SetParam(Attribution.MediaSource, details.MediaSource);
        attributed.Report();
    }

    void UpdateContext()
    {
        if (_sessionInitResult == null) return;
        _analyticsContext.SetParam(SessionParams.UserTags, _sessionInitResult.UserTags.GenerateCommaSeparatedSortedString());

        var now = _timeService.CurrentGlobalUTCDateTime;
        _lastReportedMinsPlayed += Math.Clamp((now - _lastMeasuredMinsPlayedDate).TotalMinutes, 0, MaxMinutesPlayedPerEvent);
        _lastMeasuredMinsPlayedDate = now;
        _analyticsContext.SetParam(SessionParams.TotalMinutesPlayed, (float)_lastReportedMinsPlayed);
    }
}
