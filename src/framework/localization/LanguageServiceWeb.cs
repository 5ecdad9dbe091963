using Kestra.Vantrel;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Localization;

// Not used by the game: all types in this file.

/// <summary>The language that a hosting web page asked for.</summary>
public sealed class LanguageServiceWeb(string language) : ILanguageService
{
    public string Language => language;
}

/// <summary>A placeholder for a hosting web page that sets the language. This platform has none, so the promise is rejected at once.</summary>
public sealed class LanguageServiceWebProcess : VantrelInitializableBehaviour
{
    const string NoWebPage = "Language Service Web only works for webplayer";

    readonly Deferred<ILanguageService> languageService = new();

    public IPromise<ILanguageService> LanguageServiceDeferred => languageService;
    public string? Language { get; set; }

    public void SetLanguageCode(string languageCode)
    {
        Snitch.Log($"Received language code '{languageCode}' from JavaScript");
        Language = languageCode;
    }

    protected override void Created()
    {
        Snitch.LogError(NoWebPage);
        languageService.Reject(new PlatformNotSupportedException(NoWebPage));
    }
}
