using System.Globalization;
using Kestra.Vantrel.AnalyticsService;
using Kestra.Vantrel.ComscoreCMF;
using Kestra.Vantrel.GoogleAnalytics;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Analytics;

public sealed class AnalyticsEventTests : IAnalyticsEventReporter
{
    readonly Container session = new(), battle;
    readonly List<IAnalyticsEvent> reported = [];

    public AnalyticsEventTests()
    {
        session.Bind<IAnalyticsEventReporter>().ToInstance(this);
        AnalyticsEventContextInstaller.Install(session, "session");
        battle = new(session);
        AnalyticsEventContextInstaller.Install(battle, "battle");
    }

    [Fact]
    public void An_event_takes_its_parameters_from_its_contexts_at_creation_and_the_nearest_one_wins()
    {
        int readCount = 0;
        var outer = session.Resolve<IAnalyticsEventContext>();
        outer.OnWillReadParameters += () => outer.SetParam("read", ++readCount);
        outer.SetParam("place", "menu");
        battle.Resolve<IAnalyticsEventContext>().SetParam("place", "arena");

        var first = Create("hit", true);
        battle.Resolve<IAnalyticsEventContext>().SetParam("place", "later");
        first.SetParam("damage", .1f);
        var second = Create("hit", true);

        Assert.Equal("""{"place":"arena","read":1,"damage":0.10000000149011612}""", first.InternalContainer.ToJSON());
        Assert.Equal("""{"place":"later","read":2}""", second.InternalContainer.ToJSON());
        Assert.Equal("{}", Create("hit", false).InternalContainer.ToJSON());
    }

    [Fact]
    public void Only_the_keys_of_an_event_and_of_its_own_context_get_a_name_prefix()
    {
        session.Resolve<IAnalyticsEventContext>().SetParam("user", "me");
        battle.Resolve<IAnalyticsEventContext>().SetParam("mode", "story");
        var hit = Create("hit", false);
        hit.SetParam("damage", 3);

        Assert.Equal("""{"user":"me","battle.mode":"story","hit.damage":3}""", hit.ConstructCombinedParameterDataContainer(true, true).ToJSON());
    }

    [Theory]
    [InlineData("Android", 6, DeviceInfo.DeviceType.MobilePhone)]
    [InlineData("Android", 7, DeviceInfo.DeviceType.MobileTablet)]
    [InlineData("Linux", 7, DeviceInfo.DeviceType.PC)]
    public void The_device_type_follows_from_the_platform_and_the_screen_size(string system, float inches, DeviceInfo.DeviceType expected) =>
        Assert.Equal(expected, DeviceInfo.TypeOf(system, inches));

    [Theory]
    [InlineData("zh", "zh")]
    [InlineData("zh-Hans", "en")]
    [InlineData("nb-NO", "nn")]
    [InlineData("mi", "en")]
    public void Languages_that_analytics_does_not_know_are_reported_as_English(string culture, string expected) =>
        Assert.Equal(expected, UserInfo.CodeOf(CultureInfo.GetCultureInfo(culture)));

    [Fact]
    public void Values_in_the_address_of_a_tracking_beacon_are_escaped() => Assert.Equal(
        "https://count.example/p?c1=c2&c2=7&ns_site=ribbon&application_id=a%26name%3Db&name=startup&c8=V%20%23",
        ComscoreCMFAnalytics.GetAddress(new() { Endpoint = "https://count.example", PublisherID = "7", SiteCode = "ribbon", ApplicationID = "a&name=b", NameOfProject = "V #" }));

    [Fact]
    public void Web_analytics_hits_are_reported_as_game_events_without_the_fields_that_are_unknown()
    {
        using var test = new TestWorld();
        var container = test.Scene.Container;
        container.Bind<IAnalyticsEventReporter>().ToInstance(this);
        container.Bind<IGoogleAnalyticsConfigMapper>().ToInstance(new Product());
        var service = container.Instantiator.AddComponent<GoogleAnalyticsService>(test.Scene.Create("Service"));

        service.LogEvent("shop", "opened");
        service.LogEvent("shop", "bought", "gems", 0, new Dictionary<int, string> { [3] = "evening" });
        service.LogScreen("home");

        const string product = """{"trackingcode":"V-1","product":"Vell","productversion":"2.0",""";
        Assert.Equal(
            [
                product + "\"category\":\"shop\",\"action\":\"opened\"}",
                product + "\"category\":\"shop\",\"action\":\"bought\",\"label\":\"gems\",\"value\":0,\"dimension3\":\"evening\"}",
                product + "\"screen\":\"home\"}",
            ], reported.Select(static hit => hit.InternalContainer.ToJSON()));
    }

    IAnalyticsEvent Create(string name, bool withContexts) => battle.Resolve<AnalyticsEventFactory>().Create(name, withContexts);

    void IAnalyticsEventReporter.ReportEvent(IAnalyticsEvent evt) => reported.Add(evt);
    void IAnalyticsEventReporter.ReportEventGroup(IEnumerable<IAnalyticsEvent> events) { }
    void IAnalyticsEventReporter.ReportEventHierarchy(IAnalyticsEvent parentEvent, IEnumerable<IAnalyticsEvent> childEvents) { }

    sealed class Product : IGoogleAnalyticsConfigMapper
    {
        public string GATrackingCode => "V-1";
        public string ProductName => "Vell";
        public string BundleVersion => "2.0";
    }
}
