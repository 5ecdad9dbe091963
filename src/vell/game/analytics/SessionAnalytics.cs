/*
 * Starts when the player's session is initialised: it stores the result, sets the starting point
 * for the play time and reports the device. For new users, the attribution follows once its own
 * promise resolves. From then on, each reading of the context's parameters triggers UpdateContext,
 * which adds the time since the previous reading to the total and writes it back into the context
 * before it is used.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.UserAttribution;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.Online;
using static Vell.Game.Analytics.VellAnalyticsContexts;
using static Vell.Game.Analytics.VellAnalyticsEvents;

namespace Vell.Game.Analytics;

/// <summary>Reports the start of a session, and adds to every event how long the player has played.</summary>
public sealed class SessionAnalytics
{
    /// <summary>Limits the time that is counted between two events: during a longer break, the player was probably away.</summary>
    const double MaxMinutesPlayedPerEvent = 10;

    readonly IAnalyticsEventContext _analyticsContext;
    readonly AnalyticsEventFactory _analyticsEventFactory;
    readonly ITimeService _timeService;
    PlayerSessionInitResult? _sessionInitResult;
    DateTime _lastMeasuredMinsPlayedDate;
    /// <summary>
    /// Kept as a double because many small steps are added to it; it is narrowed to float only when
    /// it is written to the context.
    /// </summary>
    double _lastReportedMinsPlayed;

    public SessionAnalytics(
        IAnalyticsEventContext analyticsContext, AnalyticsEventFactory analyticsEventFactory, ITimeService timeService,
        Deferred<PlayerSessionInitResult> sessionInit, IPromise<UserAttributionDetails> attribution)
    {
        _analyticsContext = analyticsContext;
        _analyticsEventFactory = analyticsEventFactory;
        _timeService = timeService;
        // Attached before the session exists, so UpdateContext has to cope with being called
        // early.
        analyticsContext.OnWillReadParameters += UpdateContext;
        sessionInit.Done(session =>
        {
            BeginSession(session);
            if (session.IsNewUser) attribution.Done(ReportAttribution);
        });
    }

    void BeginSession(PlayerSessionInitResult session)
    {
        // The result, the date and the minutes must all be set before the event below is created.
        // If reading the context triggered UpdateContext with the date still at its default, the
        // huge gap would be cut to 10 minutes and wrongly added as play time.
        _sessionInitResult = session;
        _lastMeasuredMinsPlayedDate = _timeService.CurrentGlobalUTCDateTime;
        _lastReportedMinsPlayed = session.TotalSecondsPlayed / 60;
        _analyticsContext.SetParam(SessionParams.SessionNumber, session.SessionNumber);

        var device = new DeviceInfo();
        var analyticsEvent = _analyticsEventFactory.Create(SessionStarted.EventType, WithContextParameters);
        analyticsEvent.SetParam(DeviceParams.Type, DeviceParams.TypeToString(device.Type));
        analyticsEvent.SetParam(DeviceParams.OSVersion, device.OperatingSystemVersion);
        analyticsEvent.SetParam(DeviceParams.Model, device.Model);
        analyticsEvent.SetParam(DeviceParams.ScreenSizeInches, device.ScreenSizeInInches);
        analyticsEvent.SetParam(DeviceParams.ScreenWidthPixels, device.ScreenWidthInPixels);
        analyticsEvent.Report();
    }

    /// <summary>Reports which advertising campaign has brought a new player to the game.</summary>
    void ReportAttribution(UserAttributionDetails details)
    {
        var analyticsEvent = _analyticsEventFactory.Create(Attribution.EventType, WithContextParameters);
        analyticsEvent.SetParam(Attribution.Status, Attribution.AttributionStatusToString(details.Status));
        analyticsEvent.SetParam(Attribution.Campaign, details.Campaign);
        analyticsEvent.SetParam(Attribution.MediaSource, details.MediaSource);
        analyticsEvent.Report();
    }

    void UpdateContext()
    {
        // Without a session there is no starting total, so the context is left untouched.
        if (_sessionInitResult == null) return;
        _analyticsContext.SetParam(SessionParams.UserTags, _sessionInitResult.UserTags.GenerateCommaSeparatedSortedString());

        var now = _timeService.CurrentGlobalUTCDateTime;
        // A gap of 4 minutes adds 4, one of 45 minutes adds 10, and a clock that has gone
        // backwards adds 0 instead of reducing the total.
        _lastReportedMinsPlayed += Math.Clamp((now - _lastMeasuredMinsPlayedDate).TotalMinutes, 0, MaxMinutesPlayedPerEvent);
        // Moves on by the whole gap even if only part of it was counted, so the remainder of a
        // long break isn't added by the next call.
        _lastMeasuredMinsPlayedDate = now;
        _analyticsContext.SetParam(SessionParams.TotalMinutesPlayed, (float)_lastReportedMinsPlayed);
    }
}
