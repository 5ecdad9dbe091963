/*
 * Watches the progress of the asset bundle payload and sends one event when its size is known and
 * another when the database promise resolves. The start time links the two: it is set by the first
 * event, and without it the second isn't sent.
 */
using Kestra.Vantrel.AnalyticsService;
using static Vell.Game.Analytics.VellAnalyticsEvents;

namespace Vell.Game.Analytics;

/// <summary>Reports how much live content was downloaded and how long it took.</summary>
public sealed class DownloadDiagnosticAnalytics
{
    readonly AnalyticsEventFactory _evtFactory;
    readonly AssetBundlePayloadCollector _payloadCollector;
    readonly World world;
    float? _payloadDownloadStartTime;
    float _totalMB;

    public DownloadDiagnosticAnalytics(AnalyticsEventFactory evtFactory, AssetBundlePayloadCollector payloadCollector, World world)
    {
        _evtFactory = evtFactory;
        _payloadCollector = payloadCollector;
        this.world = world;
        payloadCollector.PayloadProgress.OnValueChanged += ReportStart;
        payloadCollector.DatabasePromise.Done(_ => ReportEnd());
    }

    void ReportStart()
    {
        // Progress changes many times during a download, so a start time that is already set keeps
        // the event from being repeated.
        if (_payloadDownloadStartTime != null) return;
        // Until a total is known, this waits for the next change. If the total stays 0, neither
        // event is sent.
        if (!_payloadCollector.PayloadProgress.TryGetCurrentValue(out var progress) || progress.TotalBytes == 0) return;
        _payloadDownloadStartTime = world.Time.UnscaledNow;
        // Taken once and reused by the completion event. The float divisor keeps fractions:
        // 1,572,864 bytes give 1.5.
        _totalMB = progress.TotalBytes / 1024f / 1024;
        Create(Diagnostics.DownloadStarted, includeParentContextParameters: true).Report();
    }

    void ReportEnd()
    {
        if (_payloadDownloadStartTime is not { } start) return;
        var analyticsEvent = Create(Diagnostics.DownloadCompleted, includeParentContextParameters: false);
        analyticsEvent.SetParam(Diagnostics.TimeSeconds, world.Time.UnscaledNow - start);
        analyticsEvent.Report();
    }

    IAnalyticsEvent Create(string subType, bool includeParentContextParameters)
    {
        var analyticsEvent = _evtFactory.Create(Diagnostics.EventTypeDownload, includeParentContextParameters);
        analyticsEvent.SetParam(EventSubType, subType);
        analyticsEvent.SetParam(Diagnostics.TotalMB, _totalMB);
        return analyticsEvent;
    }
}
