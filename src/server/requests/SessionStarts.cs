using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>Starts sessions, and creates accounts for new players.</summary>
sealed class SessionStarts(Accounts accounts, Sessions sessions, ServerOptions options)
{
    const string Required = "REQUIRED";

    /// <summary>Also returns the player's ID, from which the reply's key is derived. It is null for a new player, who doesn't know the ID yet.</summary>
    public async Task<(PlainResponse Reply, string? KeyBasis)> Start(IDataContainer request, DateTime now, CancellationToken cancellation)
    {
        string account = request.GetStringValue("userID", ""), secret = request.GetStringValue("secretKey", "");
        bool isNew = account.Length == 0 && secret.Length == 0;
        if (!isNew && (account.Length == 0 || secret.Length == 0)) return (new((int)ProfileStatusCode.StartPlayerSession_MissingCredentials), null);

        var answer = new MutableDataContainer();
        string version = request.GetStringValue("appVersion", ""), update = GetUpdate(version);
        var latest = options.RequiredVersion > options.LatestVersion ? options.RequiredVersion : options.LatestVersion;
        answer.SetValue("latestAppVersion", latest?.ToString() ?? version);
        answer.SetValue("appVersionUpdate", update);
        // Players who have to update the game first get neither an account nor a session.
        if (update == Required) return (new((int)ProfileStatusCode.Success, answer), isNew ? null : account);
        if (!isNew && !await accounts.VerifySecret(account, secret, cancellation)) return (new((int)ProfileStatusCode.StartPlayerSession_InvalidCredentials), null);
        if (isNew)
        {
            (account, secret) = await accounts.Create(cancellation);
            answer.SetValue("userID", account);
            answer.SetValue("secretKey", secret);
        }
        var session = sessions.Start(account, now);
        answer.SetValue("sessionToken", session.Token);
        answer.SetValue("nextModIndex", session.NextIndex);
        answer.SetValue("profile", session.Profile);
        answer.SetValue("totalSessions", session.Count);
        answer.SetValue("totalTimePlayed", session.SecondsPlayed);
        return (new((int)ProfileStatusCode.Success, answer), isNew ? null : account);
    }

    string GetUpdate(string text)
    {
        if (!Version.TryParse(text, out var version)) return "NONE";
        if (version < options.RequiredVersion) return Required;
        return version < options.LatestVersion ? "AVAILABLE" : "NONE";
    }
}
