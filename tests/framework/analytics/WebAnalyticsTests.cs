/*
 * Tests the address of the Comscore beacon and the events that the Google Analytics service makes
 * of its hits. The test class is itself the event reporter: it is bound in the container, the
 * service reports to it, and the test compares the collected events as JSON.
 */
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.ComscoreCMF;
using Kestra.Vantrel.GoogleAnalytics;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Analytics;

public sealed class WebAnalyticsTests : IAnalyticsEventReporter
{
    readonly List<IAnalyticsEvent> reportedEvents = [];

    /// <summary>
    /// The application ID contains "&amp;" and "=". Unescaped, it would add a second "name"
    /// parameter to the query; escaped, it becomes a%26name%3Db. The space and "#" turn into %20
    /// and %23.
    /// </summary>
    [Fact]
    public void Values_in_the_address_of_a_tracking_beacon_are_escaped() => Assert.Equal(
        "https://count.example/p?c1=c2&c2=7&ns_site=ribbon&application_id=a%26name%3Db&name=startup&c8=V%20%23",
        ComscoreCMFAnalytics.GetAddress(new() { Endpoint = "https://count.example", PublisherID = "7", SiteCode = "ribbon", ApplicationID = "a&name=b", NameOfProject = "V #" }));

    [Fact]
    public void Web_analytics_hits_are_reported_as_game_events_without_the_fields_that_are_unknown()
    {
        using var test = new TestWorld();
        var container = test.Scene.Container;
        // Both bindings must precede the service, because the container supplies them when it
        // creates the component.
        container.Bind<IAnalyticsEventReporter>().ToInstance(this);
        container.Bind<IGoogleAnalyticsConfigMapper>().ToInstance(new Product());
        var service = container.Instantiator.AddComponent<GoogleAnalyticsService>(test.Scene.Create("Service"));

        service.LogEvent("shop", "opened");
        // A value of 0 is a known value and must be reported, while the first hit, which gives
        // none, has no such field. The key 3 becomes the name "dimension3".
        service.LogEvent("shop", "bought", eventLabel: "gems", value: 0, customDimensions: new Dictionary<int, string> { [3] = "evening" });
        service.LogScreen("home");

        // These fields come from Product and open each of the three hits; the string ends in a
        // comma so that the hit's own fields can follow.
        const string product = """{"trackingcode":"V-1","product":"Vell","productversion":"2.0",""";
        Assert.Equal(
            [
                product + "\"category\":\"shop\",\"action\":\"opened\"}",
                product + "\"category\":\"shop\",\"action\":\"bought\",\"label\":\"gems\",\"value\":0,\"dimension3\":\"evening\"}",
                product + "\"screen\":\"home\"}",
            ], reportedEvents.Select(static hit => hit.InternalContainer.ToJSON()));
    }

    void IAnalyticsEventReporter.ReportEvent(IAnalyticsEvent evt) => reportedEvents.Add(evt);
    /// <summary>
    /// Group and hierarchy reports are dropped, so a hit sent that way would be missing from the
    /// comparison.
    /// </summary>
    void IAnalyticsEventReporter.ReportEventGroup(IEnumerable<IAnalyticsEvent> events) { }
    void IAnalyticsEventReporter.ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents) { }

    sealed class Product : IGoogleAnalyticsConfigMapper
    {
        public string GATrackingCode => "V-1";
        public string ProductName => "Vell";
        public string BundleVersion => "2.0";
    }
}
