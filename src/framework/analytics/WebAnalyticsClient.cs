using Kestra.Vantrel.AnalyticsService;

namespace Kestra.Vantrel.GoogleAnalytics;

/// <summary>Creates and sends events in the format of web analytics, through the game's own event reporter. Not used by the game.</summary>
sealed class WebAnalyticsClient(IAnalyticsEventReporter reporter, IGoogleAnalyticsConfigMapper config)
{
    public void SendScreen(string screen)
    {
        var hit = CreateHit("webscreen");
        hit.SetParam("screen", screen);
        hit.Report();
    }

    /// <summary>Creates an event that contains only the identity of the product so far.</summary>
    public AnalyticsEvent CreateHit(string name)
    {
        var hit = new AnalyticsEvent(name, reporter, currentContext: null, includeParentContextParameters: false);
        hit.SetParam("trackingcode", config.GATrackingCode);
        hit.SetParam("product", config.ProductName);
        hit.SetParam("productversion", config.BundleVersion);
        return hit;
    }
}
