using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>Starts sessions, and creates accounts for new players.</summary>
sealed class SessionStarts(Accounts accounts, Sessions sessions, ServerOptions options)
{
    const string UpdateRequired = "REQUIRED";

    /// <summary>
    /// Also returns the player's ID, from which the response's key is derived. It is null for a new player, who doesn't know the ID yet, and if the
    /// login fails.
    /// </summary>
    public async Task<(PlainResponse Response, string? Credential)> Start(IDataContainer request, DateTime now, CancellationToken cancellation)
    {
        string account = request.GetStringValue("userID", ""), secret = request.GetStringValue("secretKey", "");
        bool isNew = account.Length == 0 && secret.Length == 0;
        if (!isNew && (account.Length == 0 || secret.Length == 0)) return (new((int)ProfileStatusCode.StartPlayerSession_MissingCredentials), null);

        var responseData = new MutableDataContainer();
        string version = request.GetStringValue("appVersion", ""), update = GetUpdate(version);
        var latest = options.RequiredVersion > options.LatestVersion ? options.RequiredVersion : options.LatestVersion;
        responseData.SetValue("latestAppVersion", latest?.ToString() ?? version);
        responseData.SetValue("appVersionUpdate", update);
        // Players who have to update the game first get neither an account nor a session.
        if (update == UpdateRequired) return (new((int)ProfileStatusCode.Success, responseData), isNew ? null : account);
        if (!isNew && !await accounts.VerifySecret(account, secret, cancellation)) return (new((int)ProfileStatusCode.StartPlayerSession_InvalidCredentials), null);
        if (isNew)
        {
            (account, secret) = await accounts.Create(cancellation);
            responseData.SetValue("userID", account);
            responseData.SetValue("secretKey", secret);
        }
        var session = sessions.Start(account, now);
        responseData.SetValue("sessionToken", session.Token);
        responseData.SetValue("nextModIndex", session.NextIndex);
        responseData.SetValue("profile", session.Profile);
        responseData.SetValue("totalSessions", session.Count);
        responseData.SetValue("totalTimePlayed", session.SecondsPlayed);
        return (new((int)ProfileStatusCode.Success, responseData), isNew ? null : account);
    }

    string GetUpdate(string text)
    {
        if (!Version.TryParse(text, out var version)) return "NONE";
        // Missing parts count as 0. Otherwise, 1.0.0 would be older than a setting of 1.0.0.0, and all players would be locked out.
        version = new(version.Major, version.Minor, Math.Max(version.Build, 0), Math.Max(version.Revision, 0));
        if (version < options.RequiredVersion) return UpdateRequired;
        return version < options.LatestVersion ? "AVAILABLE" : "NONE";
    }
}
