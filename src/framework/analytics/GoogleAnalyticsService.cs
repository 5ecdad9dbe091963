using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.AssetBundles;

namespace Kestra.Vantrel.GoogleAnalytics;

public interface IGoogleAnalyticsTrackingCodeMapper
{
    string GATrackingCode { get; }
    string ProductName { get; }
}

public interface IGoogleAnalyticsConfigMapper : IGoogleAnalyticsTrackingCodeMapper
{
    string BundleVersion { get; }
}

public sealed class StandardGoogleAnalyticsConfigMapper(IGoogleAnalyticsTrackingCodeMapper mapper, IRuntimeBuildVersion version) : IGoogleAnalyticsConfigMapper
{
    public string GATrackingCode => mapper.GATrackingCode;
    public string ProductName => mapper.ProductName;
    public string BundleVersion => version.BuildVersionString;
}

/// <summary>Reports screens and events in the way of web pages. They go where all events of the game go: to its own server.</summary>
public sealed class GoogleAnalyticsService : VantrelInitializableBehaviour
{
    [Inject] readonly IGoogleAnalyticsConfigMapper Mapper = null!;
    [Inject] readonly IAnalyticsEventReporter reporter = null!;

    WebAnalyticsClient? Analytics;

    public void LogScreen(string screen)
    {
        Initialize();
        Analytics!.SendScreen(screen);
    }

    /// <param name="customDimensions">Further texts, by the number of what they tell.</param>
    public void LogEvent(
        string eventCategory, string eventAction, string? eventLabel = null, int? value = null, IReadOnlyDictionary<int, string>? customDimensions = null)
    {
        Initialize();
        var hit = Analytics!.Begin("webevent");
        hit.SetParam("category", eventCategory);
        hit.SetParam("action", eventAction);
        if (eventLabel != null) hit.SetParam("label", eventLabel);
        if (value is { } number) hit.SetParam("value", number);
        if (customDimensions != null)
            foreach (var (index, text) in customDimensions) hit.SetParam($"dimension{index}", text);
        hit.Report();
    }

    protected override void Initialized() => Analytics = new(reporter, Mapper);
}

/// <summary>The application binds who it is: an <see cref="IGoogleAnalyticsTrackingCodeMapper"/>.</summary>
public sealed class StandardGoogleAnalyticsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IGoogleAnalyticsConfigMapper>().To<StandardGoogleAnalyticsConfigMapper>().Single();
        Container.Bind<GoogleAnalyticsService>().ToNewComponentOnNewObject().Single().Eager();
    }
}
