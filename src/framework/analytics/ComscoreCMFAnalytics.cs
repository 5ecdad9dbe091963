using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;

namespace Kestra.Vantrel.ComscoreCMF;

/// <summary>The account with a service that counts starts. The file comes with the builds that have one and is never among the sources.</summary>
public sealed class ComscoreSettings : Asset
{
    public const string ResourcePath = "Comscore";

    /// <summary>Without a slash at its end.</summary>
    public string Endpoint = "";
    public string PublisherID = "";
    public string SiteCode = "";
    public string ApplicationID = "";
    public string NameOfProject = "";
}

/// <summary>Tells the service once that the game has started. Nothing depends on its answer.</summary>
public sealed class ComscoreCMFAnalytics : Component
{
    [Inject] readonly ComscoreSettings settings = null!;

    internal static string GetAddress(ComscoreSettings settings)
    {
        (string Key, string Value)[] query =
        [
            ("c1", "c2"), ("c2", settings.PublisherID), ("ns_site", settings.SiteCode), ("application_id", settings.ApplicationID),
            ("name", "startup"), ("c8", settings.NameOfProject),
        ];
        return $"{settings.Endpoint}/p?{string.Join('&', query.Select(static part => $"{part.Key}={Uri.EscapeDataString(part.Value)}"))}";
    }

    protected override void Start() => ServerHttp.Get(GetAddress(settings)).ToPromise()
        .Done(answer => Snitch.Log($"The start was counted: {answer.Status}"))
        .Fail(error => Snitch.LogWarning($"The start was not counted: {error?.Message}"));
}

/// <summary>Does nothing in builds without an account.</summary>
public sealed class ComscoreCMFInstaller : Installer
{
    public override void InstallBindings()
    {
        if (World.Current.Resources.TryLoad<ComscoreSettings>(ComscoreSettings.ResourcePath) is not { } settings) return;
        Container.Bind<ComscoreSettings>().ToInstance(settings);
        Container.Bind<ComscoreCMFAnalytics>().ToNewComponentOnNewObject().Single().Eager();
    }
}
