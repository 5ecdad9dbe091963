using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Online;
using Vell.Game.Services;

namespace Vell.Game.Profile;

/// <summary>
/// Stores changes without a response on disk, so that a battle that was won offline still counts after the game was closed. They are sent at the next start,
/// in the session in which they were made, where the server applies each of them only once. If the player has since played on another device, that
/// session is over and the changes are void.
/// </summary>
public sealed class UnsentModifications(
    VellSaveManager saveManager, SessionCredentialsManager credentials, IUserProfileStoredCredentials storedCredentials,
    SessionRequestMethods requestMethods, VellOnlineEndpoint endpoint)
{
    static readonly int maxTries = new ProfileSynchronizerConfig().MaxFailedRetries;
    static readonly GameProfileUpdateHandler updateHandler = new();

    /// <summary>In characters. The server limits the size of a request, and must finish processing it before the game's timeout.</summary>
    const int MaxRequestLength = 100_000;

    const string kKeyUserID = "userid", kKeySessionToken = "session", kKeyModifications = "modifications";

    /// <summary>Replaces the stored changes.</summary>
    public void Save(List<IMutableDataContainer> modifications)
    {
        var savedData = new MutableDataContainer();
        if (modifications.Count > 0)
        {
            savedData.SetValue(kKeyUserID, credentials.UserID!);
            savedData.SetValue(kKeySessionToken, credentials.SessionToken!);
            savedData.SetValue(kKeyModifications, modifications);
        }
        saveManager.SaveUnsentModificationsDataContainer(savedData);
    }

    /// <summary>
    /// Sends the stored changes. Must be called before a new session begins. Rejected with a <see cref="RequestFailedException"/> if the server can't
    /// be reached or can't process them now; they then stay for the next start. A change that the server refuses or repeatedly fails to apply is
    /// dropped, because the game could never start again otherwise, and the changes after it are still sent. If a change was dropped after repeated
    /// failures, the promise is rejected once all others are sent.
    /// </summary>
    public IPromise Deliver()
    {
        var delivery = new Deferred();
        var savedData = saveManager.ReadUnsentModificationsDataContainer();
        if (!savedData.TryGetMutableDataContainerListValue(kKeyModifications, out var modifications)
            || savedData.GetStringValue(kKeyUserID) != storedCredentials.StoredUserID) return delivery.Resolve();

        Snitch.Log($"Sending {modifications.Count} changes of the last session...");
        var session = new ActiveSession { UserID = savedData.GetStringValue(kKeyUserID), SessionToken = savedData.GetStringValue(kKeySessionToken) };
        credentials.PushNewSession(session);
        var method = requestMethods.ForOperation(endpoint.APIGatewayResources.UpdateProfileURL, RequestFailBehaviour.Ignore);
        int failures = 0;
        bool hasGivenUp = false;
        SendNext();
        return delivery;

        void SendNext()
        {
            var batch = GetNextBatch(modifications);
            var request = new MutableDataContainer();
            request.SetValue("modifications", batch);
            // The promise also resolves if the request fails. The response then has the status code of the failure.
            method.MakeSessionRequest(request).ResponsePromise.Done(response =>
            {
                bool mustBeKept = SystemStatusCodeHelper.MustBeKept(response.SystemStatusCode);
                if (!mustBeKept)
                {
                    // The server refuses the whole session, so none of its changes can be applied any more.
                    if (response.SystemStatusCode != SystemStatusCode.Success) modifications.Clear();
                    // The codes for failed updates begin here. All others report success: the changes were applied, or ignored because earlier ones
                    // are missing. Those are lost, so the ignored changes can never be applied.
                    else if (response.UserStatusCode < (int)ProfileStatusCode.UpdateProfile_Unknown) RemoveFirst(batch.Count);
                    else HandleFailure(batch, response);
                    Save(modifications);
                    if (modifications.Count > 0)
                    {
                        SendNext();
                        return;
                    }
                }
                session.Finish();
                if (mustBeKept) delivery.Reject(new RequestFailedException((int)response.SystemStatusCode));
                else if (hasGivenUp) delivery.Reject(new RequestFailedException(updateHandler.GetStatusCodeForNumRetriesExceeded()));
                else delivery.Resolve();
            });
        }

        void HandleFailure(List<IMutableDataContainer> batch, SessionRequestResponse response)
        {
            int failedIndex = response.ResponseData?.GetIntValue("failed") ?? 0;
            RemoveFirst(Math.Max(0, batch.FindIndex(modification => modification.GetIntValue("modificationIndex") == failedIndex)));
            bool mayRetry = updateHandler.GetBehaviourForStatusCode(response.UserStatusCode) == ProfileUpdateResponseAction.Retry;
            if (mayRetry && ++failures < maxTries) return;
            hasGivenUp |= mayRetry;
            failures = 0;
            // The server expects this modification's index before it accepts the next one, so the modification is emptied instead of removed.
            // If the server refuses even an empty one, the later ones can't be applied either.
            if (modifications.Count == 1 || !TryEmpty(modifications[0])) modifications.Clear();
        }

        void RemoveFirst(int count)
        {
            if (count > 0) failures = 0;
            modifications.RemoveRange(0, count);
        }
    }

    static List<IMutableDataContainer> GetNextBatch(List<IMutableDataContainer> modifications)
    {
        int size = 0;
        return [.. modifications.TakeWhile((modification, i) => (size += modification.ToJSON()!.Length) <= MaxRequestLength || i == 0)];
    }

    /// <summary>Returns false if the modification was empty already.</summary>
    static bool TryEmpty(IMutableDataContainer modification)
    {
        if (modification.GetDataContainerValue("changes") is not { Count: > 0 }) return false;
        modification.SetValue("reason", nameof(ProfileModificationReason.Unknown));
        modification.SetValue("changes", new MutableDataContainer());
        return true;
    }
}
