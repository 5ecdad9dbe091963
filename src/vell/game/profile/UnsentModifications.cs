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
    /// they stay for the next start.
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
        requestMethods.ForOperation(endpoint.APIGatewayResources.UpdateProfileURL, RequestFailBehaviour.Ignore).MakeSessionRequest(request)
            .ResponsePromise.Done(response =>
            {
                session.Finish();
                if (SystemStatusCodeHelper.IsUndecided(response.SystemStatusCode))
                {
                    delivered.Reject(new RequestFailedException((int)response.SystemStatusCode));
                    return;
                }
                Keep([]);
                delivered.Resolve();
            });
        return delivered;
    }
}
