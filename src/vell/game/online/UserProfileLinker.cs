/*
 * Links this device to an existing account, or changes the password of the stored one. Both
 * operations derive a secret key from the password, pass it to Send as a session request, and
 * translate the status code of the response into a result. The credentials in use are replaced
 * only after the server has reported success.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.Online;

public sealed class UserProfileLinker(
    IUserProfileStoredCredentials credentialsProvider, IVellUserTags userTags, SecretKeyGenerator secretKeyGen, ISessionRequestMethod method)
    : IUserProfileLinker
{
    /// <summary>The names are sent to the server.</summary>
    enum RequestType
    {
        LINK,
        CHANGE_PASS,
    }

    /// <summary>
    /// Set by a successful password change, so that the account counts as secured at once, whatever
    /// the user tags say. It isn't reset while this object lives.
    /// </summary>
    bool securedAccountThisSession;

    /// <summary>
    /// Raised after each successful password change, when the new credentials are stored and
    /// IsAccountSecuredWithPassword is already true.
    /// </summary>
    public event Action? OnAccountSecure;

    public bool IsAccountSecuredWithPassword => securedAccountThisSession || userTags.ContainsTag(VellUserTag.secured);

    public IPromise<UserProfileLinkToAccountResponse> LinkToExistingAccount(string userID, string password)
    {
        // The user id is part of the hashed text, so the key must be made with the id of the
        // account to link, not with that of the stored account.
        string secretKey = secretKeyGen.GenerateSecretKeyFromPassword(password, userID);
        return Send(RequestType.LINK, ("existingUserID", userID), ("existingSecretKey", secretKey)).ThenResolveWith(status =>
        {
            var result = GetLinkResult((ProfileStatusCode)status);
            if (result == LinkAccountResult.Success) credentialsProvider.StoreNewCredentials(userID, secretKey);
            return new UserProfileLinkToAccountResponse(result, status);
        });
    }

    public IPromise<UserProfileChangePasswordResponse> ChangePassword(string newPassword)
    {
        // Without a stored account there is neither an id to derive the key from nor an old key to
        // send. The promise is resolved with an error result, not rejected, so callers find this
        // case where they find a refusal by the server.
        if (!credentialsProvider.HasStoredCredentials)
        {
            return new Deferred<UserProfileChangePasswordResponse>()
                .Resolve(new(ChangePasswordResult.UnrecoverableSystemError, (int)SystemStatusCode.ClientFailure_Unknown));
        }
        string userID = credentialsProvider.StoredUserID!;
        string newKey = secretKeyGen.GenerateSecretKeyFromPassword(newPassword, userID);
        // Stored before the request, because the game may end before the response arrives.
        credentialsProvider.StoreNextSecretKey(newKey);
        // Relies on StoredSecretKey still returning the key in use after StoreNextSecretKey,
        // because the server gets the old and the new key together.
        return Send(RequestType.CHANGE_PASS, ("oldSecretKey", credentialsProvider.StoredSecretKey!), ("newSecretKey", newKey)).ThenResolveWith(status =>
        {
            if (status != (int)ProfileStatusCode.Success) return new UserProfileChangePasswordResponse(ChangePasswordResult.UnrecoverableSystemError, status);
            credentialsProvider.StoreNewCredentials(userID, newKey);
            securedAccountThisSession = true;
            OnAccountSecure?.Invoke();
            return new UserProfileChangePasswordResponse(ChangePasswordResult.Success, status);
        });
    }

    /// <summary>
    /// Only wrong credentials get a result of their own that the player can act on. A status that
    /// isn't listed here counts as unrecoverable.
    /// </summary>
    static LinkAccountResult GetLinkResult(ProfileStatusCode status) => status switch
    {
        ProfileStatusCode.Success => LinkAccountResult.Success,
        ProfileStatusCode.LinkUserProfile_Unknown or ProfileStatusCode.LinkUserProfile_MalformedRequest => LinkAccountResult.LinkRequestError,
        ProfileStatusCode.LinkUserProfile_InvalidCredentials => LinkAccountResult.InvalidCredentials,
        _ => LinkAccountResult.UnrecoverableSystemError,
    };

    /// <summary>
    /// LINK, for example, becomes a container with requestType "LINK", existingUserID and
    /// existingSecretKey. The promise yields only the status code.
    /// </summary>
    IPromise<int> Send(RequestType type, params ReadOnlySpan<(string Key, string Value)> values)
    {
        var request = new MutableDataContainer();
        request.SetValue("requestType", type.ToString());
        foreach (var (key, value) in values) request.SetValue(key, value);
        return method.MakeSessionRequest(request).ResponsePromise.ThenResolveWith(static response => response.UserStatusCode);
    }
}
