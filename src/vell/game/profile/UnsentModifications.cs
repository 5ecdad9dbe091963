using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Services;

namespace Vell.Game.Profile;

/// <summary>
/// Keeps the changes that the server hasn't answered on the disk: whoever wins without a network and closes the game still has won. They are
/// sent at the next start, in the session in which they were made, where the server applies each only once. If the player has gone on playing
/// on another device, that session is over and they are void.
/// </summary>
public sealed class UnsentModifications(
    VellSaveManager saveManager, SessionCredentialsManager credentials, IUserProfileStoredCredentials storedCredentials,
    SessionRequestMethods requestMethods, VellOnlineEndpoint endpoint)
{
    static readonly int maxTries = new ProfileSynchronizerConfig().MaxFailedRetries;
    static readonly GameProfileUpdateHandler handler = new();

    const string kKeyUserID = "userid", kKeySessionToken = "session", kKeyModifications = "modifications";

    /// <summary>In place of those before.</summary>
    public void Keep(List<IMutableDataContainer> modifications)
    {
        var slot = new MutableDataContainer();
        if (modifications.Count > 0)
        {
            slot.SetValue(kKeyUserID, credentials.UserID!);
            slot.SetValue(kKeySessionToken, credentials.SessionToken!);
            slot.SetValue(kKeyModifications, modifications);
        }
        saveManager.SaveUnsentModificationsDataContainer(slot);
    }

    /// <summary>
    /// To be called before a new session begins. Rejected with a <see cref="RequestFailedException"/> as long as the server can't decide; then
    /// they stay for the next start. What it fails to apply again and again is given up, or the game would never start again.
    /// </summary>
    public IPromise Deliver()
    {
        var delivered = new Deferred();
        var slot = saveManager.ReadUnsentModificationsDataContainer();
        if (!slot.TryGetMutableDataContainerListValue(kKeyModifications, out var modifications)
            || slot.GetStringValue(kKeyUserID) != storedCredentials.StoredUserID) return delivered.Resolve();

        Snitch.Log($"Sending {modifications.Count} changes of the last session...");
        var session = new ActiveSession { UserID = slot.GetStringValue(kKeyUserID), SessionToken = slot.GetStringValue(kKeySessionToken) };
        credentials.PushNewSession(session);
        var request = new MutableDataContainer();
        request.SetValue("modifications", modifications);
        Send(tries: 1);
        return delivered;

        void Send(int tries) => requestMethods.ForOperation(endpoint.APIGatewayResources.UpdateProfileURL, RequestFailBehaviour.Ignore)
            .MakeSessionRequest(request).ResponsePromise.Done(response =>
            {
                bool hasFailed = response.UserStatusCode >= (int)ProfileStatusCode.UpdateProfile_Unknown
                    && handler.GetBehaviourForStatusCode(response.UserStatusCode) == ProfileUpdateResponseAction.Retry;
                if (hasFailed && tries < maxTries)
                {
                    Send(tries + 1);
                    return;
                }
                session.Finish();
                bool isUndecided = SystemStatusCodeHelper.IsUndecided(response.SystemStatusCode);
                if (!isUndecided) Keep([]);
                if (isUndecided) delivered.Reject(new RequestFailedException((int)response.SystemStatusCode));
                else if (hasFailed) delivered.Reject(new RequestFailedException(handler.GetStatusCodeForNumRetriesExceeded()));
                else delivered.Resolve();
            });
    }
}
