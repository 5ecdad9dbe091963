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

    /// <summary>In characters. Servers take only so much in one piece, and must be done with it before the game stops waiting.</summary>
    const int MaxRequestLength = 100_000;

    const string kKeyUserID = "userid", kKeySessionToken = "session", kKeyModifications = "modifications";

    /// <summary>In place of those before.</summary>
    public void Save(List<IMutableDataContainer> modifications)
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
    /// they stay for the next start. What it refuses, or fails to apply again and again, is given up, or the game would never start again; what comes
    /// after it still counts.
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
        var method = requestMethods.ForOperation(endpoint.APIGatewayResources.UpdateProfileURL, RequestFailBehaviour.Ignore);
        int failures = 0;
        bool hasGivenUp = false;
        SendNext();
        return delivered;

        void SendNext()
        {
            var sent = GetNextBatch(modifications);
            var request = new MutableDataContainer();
            request.SetValue("modifications", sent);
            method.MakeSessionRequest(request).ResponsePromise.Done(response =>
            {
                bool isUndecided = SystemStatusCodeHelper.IsRetryable(response.SystemStatusCode);
                if (!isUndecided)
                {
                    if (response.SystemStatusCode != SystemStatusCode.Success) modifications.Clear();
                    else if (response.UserStatusCode < (int)ProfileStatusCode.UpdateProfile_Unknown) Forget(sent.Count);
                    else HandleFailure(sent, response);
                    Save(modifications);
                    if (modifications.Count > 0)
                    {
                        SendNext();
                        return;
                    }
                }
                session.Finish();
                if (isUndecided) delivered.Reject(new RequestFailedException((int)response.SystemStatusCode));
                else if (hasGivenUp) delivered.Reject(new RequestFailedException(handler.GetStatusCodeForNumRetriesExceeded()));
                else delivered.Resolve();
            });
        }

        void HandleFailure(List<IMutableDataContainer> sent, SessionRequestResponse response)
        {
            int failed = response.ResponseData?.GetIntValue("failed") ?? 0;
            Forget(Math.Max(0, sent.FindIndex(modification => modification.GetIntValue("modificationIndex") == failed)));
            bool mayRetry = handler.GetBehaviourForStatusCode(response.UserStatusCode) == ProfileUpdateResponseAction.Retry;
            if (mayRetry && ++failures < maxTries) return;
            hasGivenUp |= mayRetry;
            failures = 0;
            // The server waits for its number before it takes the next.
            if (modifications.Count == 1 || !TryEmpty(modifications[0])) modifications.Clear();
        }

        void Forget(int count)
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

    /// <summary>False: nothing was in it.</summary>
    static bool TryEmpty(IMutableDataContainer modification)
    {
        if (modification.GetDataContainerValue("changes") is not { Count: > 0 }) return false;
        modification.SetValue("reason", nameof(ProfileModificationReason.Unknown));
        modification.SetValue("changes", new MutableDataContainer());
        return true;
    }
}
