using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;

namespace Kestra.Vantrel.ComscoreCMF;

/// <summary>The account with a service that counts game starts. Its file is added only to builds that have an account, and is never checked in.</summary>
public sealed class ComscoreSettings : Asset
{
    public const string ResourcePath = "Comscore";

    /// <summary>A URL without a slash at the end.</summary>
    public string Endpoint = "";
    public string PublisherID = "";
    public string SiteCode = "";
    public string ApplicationID = "";
    public string NameOfProject = "";
}

/// <summary>Reports the start of the game to the service. A failed request is only logged.</summary>
public sealed class ComscoreCMFAnalytics : Component
{
    [Inject] readonly ComscoreSettings settings = null!;

    internal static string GetAddress(ComscoreSettings settings)
    {
        // The service prescribes the keys, and the values "c2" and "startup".
        (string Key, string Value)[] query =
        [
            ("c1", "c2"), ("c2", settings.PublisherID), ("ns_site", settings.SiteCode), ("application_id", settings.ApplicationID),
            ("name", "startup"), ("c8", settings.NameOfProject),
        ];
        return $"{settings.Endpoint}/p?{string.Join('&', query.Select(static parameter => $"{parameter.Key}={Uri.EscapeDataString(parameter.Value)}"))}";
    }

    protected override void Start() => ServerHttp.Get(GetAddress(settings)).ToPromise()
        .Done(response => Snitch.Log($"The analytics service has counted the start of the game: {response.Status}"))
        .Fail(error => Snitch.LogWarning($"The analytics service hasn't counted the start of the game: {error?.Message}"));
}

/// <summary>Binds the start counter, if the build has an account.</summary>
public sealed class ComscoreCMFInstaller : Installer
{
    public override void InstallBindings()
    {
        if (World.Current.Resources.TryLoad<ComscoreSettings>(ComscoreSettings.ResourcePath) is not { } settings) return;
        Container.Bind<ComscoreSettings>().ToInstance(settings);
        Container.Bind<ComscoreCMFAnalytics>().ToNewComponentOnNewObject().Single().Eager();
    }
}
