using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>Lets players secure their account with a password, and proves on another device that they know it.</summary>
sealed class AccountLinks(Accounts accounts)
{
    public Reply Answer(Session session, IDataContainer request) => new((int)(request.GetStringValue("requestType") switch
    {
        "LINK" => Link(request.GetStringValue("existingUserID", ""), request.GetStringValue("existingSecretKey", "")),
        "CHANGE_PASS" => ChangeSecret(session.Account, request.GetStringValue("oldSecretKey", ""), request.GetStringValue("newSecretKey", "")),
        _ => ProfileStatusCode.LinkUserProfile_MalformedRequest,
    }));

    /// <summary>The game keeps the pair and starts its next session with it.</summary>
    ProfileStatusCode Link(string account, string secret)
    {
        if (account.Length == 0 || secret.Length == 0) return ProfileStatusCode.LinkUserProfile_MalformedRequest;
        return accounts.Knows(account, secret) ? ProfileStatusCode.Success : ProfileStatusCode.LinkUserProfile_InvalidCredentials;
    }

    ProfileStatusCode ChangeSecret(string account, string old, string changed)
    {
        if (old.Length == 0 || changed.Length == 0) return ProfileStatusCode.LinkUserProfile_MalformedRequest;
        if (accounts.Knows(account, old)) accounts.Secure(account, changed);
        // The answer to an earlier request may have been lost.
        else if (!accounts.Knows(account, changed)) return ProfileStatusCode.LinkUserProfile_InvalidCredentials;
        return ProfileStatusCode.Success;
    }
}
