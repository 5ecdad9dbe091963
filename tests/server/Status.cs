namespace Vell.Server.Tests;

/// <summary>The status codes of the server's responses. Games of any version rely on these numbers, so the tests don't take them from the code.</summary>
static class Status
{
    public const int Success = 100;
    public const int ServerDown = 301, ServerBusy = 302, InvalidSession = 352, UpdateRequired = 357;
    public const int MissingCredentials = 402, InvalidCredentials = 403;
    public const int NoModifications = 501, MissingIndex = 502, InvalidReason = 503, MalformedChange = 505, IllegalChange = 508;
    public const int MalformedLink = 604, InvalidLinkCredentials = 605;
    public const int AnalyticsNotSaved = 700, MalformedAnalytics = 701;
}
