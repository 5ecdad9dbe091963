using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>Lets players secure their account with a password, and proves on another device that they know it.</summary>
sealed class AccountLinks(Accounts accounts)
{
    public async Task<Reply> Answer(Session session, IDataContainer request, CancellationToken isGone) => new((int)(request.GetStringValue("requestType") switch
    {
        "LINK" => await Link(request.GetStringValue("existingUserID", ""), request.GetStringValue("existingSecretKey", ""), isGone),
        "CHANGE_PASS" => await ChangeSecret(
            session.Account, request.GetStringValue("oldSecretKey", ""), request.GetStringValue("newSecretKey", ""), isGone),
        _ => ProfileStatusCode.LinkUserProfile_MalformedRequest,
    }));

    /// <summary>The game keeps the pair and starts its next session with it.</summary>
    async Task<ProfileStatusCode> Link(string account, string secret, CancellationToken isGone)
    {
        if (account.Length == 0 || secret.Length == 0) return ProfileStatusCode.LinkUserProfile_MalformedRequest;
        return await accounts.VerifySecret(account, secret, isGone) ? ProfileStatusCode.Success : ProfileStatusCode.LinkUserProfile_InvalidCredentials;
    }

    async Task<ProfileStatusCode> ChangeSecret(string account, string old, string changed, CancellationToken isGone)
    {
        if (old.Length == 0 || changed.Length == 0) return ProfileStatusCode.LinkUserProfile_MalformedRequest;
        if (await accounts.VerifySecret(account, old, isGone)) await accounts.Secure(account, changed, isGone);
        // The answer to an earlier request may have been lost.
        else if (!await accounts.VerifySecret(account, changed, isGone)) return ProfileStatusCode.LinkUserProfile_InvalidCredentials;
        return ProfileStatusCode.Success;
    }
}
