using Kestra.Vantrel.AnalyticsService;

namespace Kestra.Vantrel.GoogleAnalytics;

/// <summary>Sends hits, as web pages count them, to the game's own log.</summary>
sealed class WebAnalyticsClient(IAnalyticsEventReporter reporter, IGoogleAnalyticsConfigMapper config)
{
    public void SendScreen(string screen)
    {
        var hit = Begin("webscreen");
        hit.SetParam("screen", screen);
        hit.Report();
    }

    /// <summary>A hit that only says which product sent it.</summary>
    public AnalyticsEvent Begin(string name)
    {
        var hit = new AnalyticsEvent(name, reporter, null, includeParentContextParameters: false);
        hit.SetParam("trackingcode", config.GATrackingCode);
        hit.SetParam("product", config.ProductName);
        hit.SetParam("productversion", config.BundleVersion);
        return hit;
    }
}
