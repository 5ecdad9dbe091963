using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vantrel.Util;
using Vell.Framework.Data;
using static Vell.Framework.Online.ProfileModRequest;

namespace Vell.Framework.Online;

/// <summary>
/// Sends modifications of the player's profile to the server in order and repeats them if a response gets lost. A modification gets its index
/// and its final data when it is queued. Queued modifications are sent in batches. None is sent while one with a higher index is in transit.
/// </summary>
public sealed class ProfileSynchronizer(
    ProfileSynchronizerConfig config, IProfileUpdateHandler handler, ISessionRequestMethod requestMethod)
{
    readonly SortedComparableList<ProfileModRequest> _pendingModifications = new();

    /// <summary>Contains a lens for each request whose promise is pending.</summary>
    readonly BooleanLensManager _requestLensManager = new();
    IPromise _promiseAllRequestsComplete = new Deferred().Resolve();
    int _nextModificationIndex = config.NextModificationIndex;
    int _nextModificationIndexToPop = config.NextModificationIndex;

    public bool HasCompletedRequests => FindFirst(State.Succeeded) >= 0;
    public bool HasFailedRequests => FindFirst(State.Failed) >= 0;

    /// <summary>Queues the request; later changes to it are not sent.</summary>
    /// <returns>The request's own promise.</returns>
    public IPromise RequestProfileModification(IProfileModificationRequest request)
    {
        if (request.ModificationIndex != 0)
        {
            Snitch.LogError("Tried to send a modification request that has likely already been sent! It already has a modification index! "
                + $"({request.ModificationIndex})");
        }
        request.SetModificationIndex(_nextModificationIndex);
        var modification = new ProfileModRequest(request);
        _nextModificationIndex++;

        bool wasIdle = !_requestLensManager.AnyLensesExist();
        var lens = _requestLensManager.CreateLens();
        if (wasIdle) _promiseAllRequestsComplete = _requestLensManager.LensesResolved();
        request.ResponsePromise.Always(lens.Finish);

        _pendingModifications.Add(modification);
        return request.ResponsePromise;
    }

    /// <summary>Resolves once all requests that have been queued since the queue was last idle are completed or have failed.</summary>
    public IPromise WaitForAllModificationsToComplete() => _promiseAllRequestsComplete;

    /// <summary>The modifications that the server hasn't confirmed, in the format in which they are sent.</summary>
    public List<IMutableDataContainer> GetUnconfirmedModifications() =>
        [.. _pendingModifications.Where(static pending => pending.CurrentState != State.Succeeded).Select(static pending => pending.ToModification())];

    /// <summary>Must be called every frame.</summary>
    public void TickRequests()
    {
        // Not a foreach loop, because the callback of a failed request may add another one.
        for (int i = 0; i < _pendingModifications.Count; i++)
            if (_pendingModifications[i].CurrentState == State.WantsSend) GiveUpIfNotRetryable(_pendingModifications[i]);
        if (FindContiguousRequestsToSend() is { } batch) SendBatch(batch);
    }

    /// <summary>Removes and returns the next request in order, or returns null if that one hasn't succeeded yet.</summary>
    public IProfileModificationRequest? PopFirstCompletedRequest()
    {
        int firstIndex = FindFirst(State.Succeeded);
        if (firstIndex < 0 || _pendingModifications[firstIndex].ModificationIndex != _nextModificationIndexToPop) return null;
        _nextModificationIndexToPop++;
        return RemoveAt(firstIndex);
    }

    /// <summary>Removes and returns the first failed request, or null. Later requests can't be completed after that.</summary>
    public IProfileModificationRequest? PopFirstFailedRequest()
    {
        int firstIndex = FindFirst(State.Failed);
        return firstIndex < 0 ? null : RemoveAt(firstIndex);
    }

    void GiveUpIfNotRetryable(ProfileModRequest modification)
    {
        // TryAttempt counts all attempts, also those that the server skipped, which don't count as failed.
        if (modification.NumTimesFailed > config.MaxFailedRetries || modification.TryAttempt > config.MaxAttempts)
            modification.GiveUp(handler.GetStatusCodeForNumRetriesExceeded());
        else if (modification.ResponseResult == Result.Failed
            && handler.GetBehaviourForStatusCode(modification.StatusCode) == ProfileUpdateResponseAction.Fail)
            modification.GiveUp(modification.StatusCode);
    }

    List<ProfileModRequest>? FindContiguousRequestsToSend()
    {
        int highestInTransit = -1;
        foreach (var modification in _pendingModifications)
            if (modification.CurrentState == State.InTransit) highestInTransit = modification.ModificationIndex;

        List<ProfileModRequest>? batch = null;
        foreach (var modification in _pendingModifications)
        {
            if (modification.CurrentState != State.WantsSend || modification.ModificationIndex <= highestInTransit) continue;
            if (batch != null && modification.ModificationIndex != batch[^1].ModificationIndex + 1) break;
            (batch ??= []).Add(modification);
        }
        return batch;
    }

    void SendBatch(List<ProfileModRequest> batch)
    {
        Snitch.Log($"Found {batch.Count} contiguous mods to send, starting with index: {batch[0].ModificationIndex}");
        var requestData = new MutableDataContainer();
        requestData.SetValue("modifications", batch.ConvertAll<IMutableDataContainer>(pending => pending.BeginAttempt()));
        requestMethod.MakeSessionRequest(requestData).ResponsePromise
            .Done(response => HandleResponse(batch, response))
            .Fail(error =>
            {
                Snitch.LogError("Profile modifications failed to send: " + error);
                FailAll(batch, (int)SystemStatusCode.ClientFailure_Unknown);
            });
    }

    void HandleResponse(List<ProfileModRequest> batch, SessionRequestResponse response)
    {
        Snitch.Log("Synchronizer: received response");
        if (response.SystemStatusCode != SystemStatusCode.Success)
        {
            Snitch.Log("Synchronizer: response is system error: " + response.SystemStatusCode);
            FailAll(batch, (int)response.SystemStatusCode);
            return;
        }
        if (response.ResponseData is not { } data)
        {
            Snitch.LogError("Update Profile Request returned no response data. Status code: " + response.UserStatusCode);
            FailAll(batch, response.UserStatusCode);
            return;
        }

        bool isInvalid = data.GetBoolValue("invalid");
        if (isInvalid)
            Snitch.LogError($"Modification Response state is 'invalid' for mods starting with index: !{batch[0].ModificationIndex}");
        var appliedModifications = FindApplied(batch, data, response.UserStatusCode);
        foreach (var entry in data.GetDataContainerListValue("modifications", [])) Complete(appliedModifications, entry);
        foreach (var modification in appliedModifications)
        {
            Snitch.LogError("The response doesn't contain Modification " + modification.ModificationIndex);
            modification.HandleFailure(handler.GetStatusCodeForMalformedResponse());
        }
        if (isInvalid) Snitch.LogError("Received an invalid modification (could not parse it)");
    }

    static void FailAll(List<ProfileModRequest> batch, int statusCode)
    {
        foreach (var modification in batch) modification.HandleFailure(statusCode);
    }

    /// <summary>Returns the modifications that the server doesn't report as failed, unexpected or skipped.</summary>
    static List<ProfileModRequest> FindApplied(List<ProfileModRequest> batch, IDataContainer data, int statusCode)
    {
        int firstFailed = data.GetIntValue("failed", int.MaxValue);
        int firstUnexpected = data.GetIntValue("unexpected", int.MaxValue);
        int lastSkipped = data.GetIntValue("skipped", int.MinValue);
        var appliedModifications = new List<ProfileModRequest>();
        foreach (var modification in batch)
        {
            int index = modification.ModificationIndex;
            if (index >= firstFailed) modification.HandleFailure(statusCode);
            else if (index >= firstUnexpected) modification.QueueAgain(Result.Unexpected);
            else if (index <= lastSkipped) modification.QueueAgain(Result.Skipped);
            else appliedModifications.Add(modification);
        }
        return appliedModifications;
    }

    void Complete(List<ProfileModRequest> appliedModifications, IDataContainer entry)
    {
        if (!entry.TryGetIntValue("modificationIndex", out int index))
        {
            Snitch.LogError("Modification with data container did not contain modificationIndex: " + entry.ToJSON());
            return;
        }
        if (appliedModifications.Find(pending => pending.ModificationIndex == index) is not { } modification)
        {
            Snitch.LogError($"Could not find pending modification to complete with index: {index}: {entry.ToJSON()}");
            return;
        }

        appliedModifications.Remove(modification);
        if (!entry.TryGetDataContainerValue("changes", out var changes))
        {
            Snitch.LogError($"Modification {index} did not contain changes container: {entry.ToJSON()}");
            modification.HandleFailure(handler.GetStatusCodeForMalformedResponse());
        }
        else if (!modification.Request.TryParseResponseItems(changes, out _))
        {
            Snitch.LogError($"Could not parse response for Modification {index}: {entry.ToJSON()}");
            modification.HandleFailure(handler.GetStatusCodeForMalformedResponse());
        }
        else
        {
            (modification.CurrentState, modification.ResponseResult) = (State.Succeeded, Result.Succeeded);
        }
    }

    int FindFirst(State state)
    {
        for (int i = 0; i < _pendingModifications.Count; i++)
            if (_pendingModifications[i].CurrentState == state) return i;
        return -1;
    }

    IProfileModificationRequest RemoveAt(int position)
    {
        var request = _pendingModifications[position].Request;
        _pendingModifications.RemoveAt(position);
        return request;
    }
}
