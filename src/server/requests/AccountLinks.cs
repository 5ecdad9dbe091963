using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>Lets players secure their account with a password, and log in with it on another device. The secret is derived from the password.</summary>
sealed class AccountLinks(Accounts accounts)
{
    public async Task<PlainResponse> HandleRequest(Session session, IDataContainer request, CancellationToken cancellation) => new((int)(request.GetStringValue("requestType") switch
    {
        "LINK" => await Link(request.GetStringValue("existingUserID", ""), request.GetStringValue("existingSecretKey", ""), cancellation),
        "CHANGE_PASS" => await ChangeSecret(
            session.Account, request.GetStringValue("oldSecretKey", ""), request.GetStringValue("newSecretKey", ""), cancellation),
        _ => ProfileStatusCode.LinkUserProfile_MalformedRequest,
    }));

    /// <summary>Only checks the credentials. The game stores them and starts its next session with them.</summary>
    async Task<ProfileStatusCode> Link(string account, string secret, CancellationToken cancellation)
    {
        if (account.Length == 0 || secret.Length == 0) return ProfileStatusCode.LinkUserProfile_MalformedRequest;
        return await accounts.VerifySecret(account, secret, cancellation) ? ProfileStatusCode.Success : ProfileStatusCode.LinkUserProfile_InvalidCredentials;
    }

    async Task<ProfileStatusCode> ChangeSecret(string account, string oldSecret, string newSecret, CancellationToken cancellation)
    {
        if (oldSecret.Length == 0 || newSecret.Length == 0) return ProfileStatusCode.LinkUserProfile_MalformedRequest;
        if (await accounts.VerifySecret(account, oldSecret, cancellation)) await accounts.ReplaceSecret(account, newSecret, cancellation);
        // If the new secret is already valid, this is a repeated request whose first response was lost.
        else if (!await accounts.VerifySecret(account, newSecret, cancellation)) return ProfileStatusCode.LinkUserProfile_InvalidCredentials;
        return ProfileStatusCode.Success;
    }
}
