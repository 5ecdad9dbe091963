using Kestra.Vantrel.AnalyticsService;
using Vell.Framework.AssetBundles;

namespace Kestra.Vantrel.GoogleAnalytics;

// Not used by the game: all types in this file.

/// <summary>The identity of the product for web analytics.</summary>
public interface IGoogleAnalyticsTrackingCodeMapper
{
    string GATrackingCode { get; }
    string ProductName { get; }
}

/// <summary>The identity and the version of the product.</summary>
public interface IGoogleAnalyticsConfigMapper : IGoogleAnalyticsTrackingCodeMapper
{
    string BundleVersion { get; }
}

public sealed class StandardGoogleAnalyticsConfigMapper(IGoogleAnalyticsTrackingCodeMapper product, IRuntimeBuildVersion version) : IGoogleAnalyticsConfigMapper
{
    public string GATrackingCode => product.GATrackingCode;
    public string ProductName => product.ProductName;
    public string BundleVersion => version.BuildVersionString;
}

/// <summary>Reports screens and events in the format of web analytics. Like all events of the game, they go to its own server.</summary>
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

    /// <param name="customDimensions">Additional texts by dimension number.</param>
    public void LogEvent(
        string eventCategory, string eventAction, string? eventLabel = null, int? value = null, IReadOnlyDictionary<int, string>? customDimensions = null)
    {
        Initialize();
        var hit = Analytics!.CreateHit("webevent");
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

/// <summary>The application must bind an <see cref="IGoogleAnalyticsTrackingCodeMapper"/>, which identifies the product.</summary>
public sealed class StandardGoogleAnalyticsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IGoogleAnalyticsConfigMapper>().To<StandardGoogleAnalyticsConfigMapper>().Single();
        Container.Bind<GoogleAnalyticsService>().ToNewComponentOnNewObject().Single().Eager();
    }
}
