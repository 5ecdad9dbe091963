using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vantrel.Util;
using Vell.Framework.Data;
using static Vell.Framework.Online.ProfileModRequest;

namespace Vell.Framework.Online;

/// <summary>
/// Brings the changes of the player's profile to the server in their order, however often an answer gets lost. Each gets a number and
/// is frozen when it is queued; waiting ones travel together, but never below the number of one that is under way.
/// </summary>
public sealed class ProfileSynchronizer(
    ProfileSynchronizerConfig config, IProfileUpdateHandler handler, ISessionRequestMethod requestMethod)
{
    readonly SortedComparableList<ProfileModRequest> _pendingModifications = new();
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
        var pending = new ProfileModRequest(request);
        _nextModificationIndex++;

        bool wasIdle = !_requestLensManager.AnyLensesExist();
        var lens = _requestLensManager.CreateLens();
        if (wasIdle) _promiseAllRequestsComplete = _requestLensManager.LensesResolved();
        request.ResponsePromise.Always(lens.Finish);

        _pendingModifications.Add(pending);
        return request.ResponsePromise;
    }

    /// <summary>Resolves once everything queued since the last quiet moment has settled, whether well or not.</summary>
    public IPromise WaitForAllModificationsToComplete() => _promiseAllRequestsComplete;

    /// <summary>What the server hasn't said yes to, as it is sent.</summary>
    public List<IMutableDataContainer> GetUnansweredModifications() =>
        [.. _pendingModifications.Where(static pending => pending.CurrentState != State.Succeeded).Select(static pending => pending.ToModification())];

    /// <summary>To be called in each frame.</summary>
    public void TickRequests()
    {
        // By position: whose request is given up may queue another one at once.
        for (int i = 0; i < _pendingModifications.Count; i++)
            if (_pendingModifications[i].CurrentState == State.WantsSend) GiveUpIfHopeless(_pendingModifications[i]);
        if (FindContiguousRequestsToSend() is { } batch) SendBatch(batch);
    }

    /// <summary>Null as long as the change with the lowest number is under way.</summary>
    public IProfileModificationRequest? PopFirstCompletedRequest()
    {
        int first = FindFirst(State.Succeeded);
        if (first < 0 || _pendingModifications[first].ModificationIndex != _nextModificationIndexToPop) return null;
        _nextModificationIndexToPop++;
        return RemoveAt(first);
    }

    /// <summary>After it, nothing is completed any more.</summary>
    public IProfileModificationRequest? PopFirstFailedRequest()
    {
        int first = FindFirst(State.Failed);
        return first < 0 ? null : RemoveAt(first);
    }

    void GiveUpIfHopeless(ProfileModRequest pending)
    {
        if (pending.NumTimesFailed > config.MaxFailedRetries || pending.TryAttempt > config.MaxAttempts)
            pending.GiveUp(handler.GetStatusCodeForNumRetriesExceeded());
        else if (pending.ResponseResult == Result.Failed
            && handler.GetBehaviourForStatusCode(pending.StatusCode) == ProfileUpdateResponseAction.Fail)
            pending.GiveUp(pending.StatusCode);
    }

    List<ProfileModRequest>? FindContiguousRequestsToSend()
    {
        int highestInTransit = -1;
        foreach (var pending in _pendingModifications)
            if (pending.CurrentState == State.InTransit) highestInTransit = pending.ModificationIndex;

        List<ProfileModRequest>? batch = null;
        foreach (var pending in _pendingModifications)
        {
            if (pending.CurrentState != State.WantsSend || pending.ModificationIndex <= highestInTransit) continue;
            if (batch != null && pending.ModificationIndex != batch[^1].ModificationIndex + 1) break;
            (batch ??= []).Add(pending);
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

        if (data.GetBoolValue("invalid"))
            Snitch.LogError($"Modification Response state is 'invalid' for mods starting with index: !{batch[0].ModificationIndex}");
        var applied = FindApplied(batch, data, response.UserStatusCode);
        foreach (var entry in data.GetDataContainerListValue("modifications", [])) Complete(applied, entry);
        foreach (var unnamed in applied)
        {
            Snitch.LogError("The response says nothing about Modification " + unnamed.ModificationIndex);
            unnamed.HandleFailure(handler.GetStatusCodeForMalformedResponse());
        }
    }

    static void FailAll(List<ProfileModRequest> batch, int statusCode)
    {
        foreach (var pending in batch) pending.HandleFailure(statusCode);
    }

    /// <summary>Those that the server doesn't count among the failed, the unexpected and the skipped.</summary>
    static List<ProfileModRequest> FindApplied(List<ProfileModRequest> batch, IDataContainer data, int statusCode)
    {
        int firstFailed = data.GetIntValue("failed", int.MaxValue);
        int firstUnexpected = data.GetIntValue("unexpected", int.MaxValue);
        int lastSkipped = data.GetIntValue("skipped", int.MinValue);
        var applied = new List<ProfileModRequest>();
        foreach (var pending in batch)
        {
            int index = pending.ModificationIndex;
            if (index >= firstFailed) pending.HandleFailure(statusCode);
            else if (index >= firstUnexpected) pending.QueueAgain(Result.Unexpected);
            else if (index <= lastSkipped) pending.QueueAgain(Result.Skipped);
            else applied.Add(pending);
        }
        return applied;
    }

    void Complete(List<ProfileModRequest> applied, IDataContainer entry)
    {
        if (!entry.TryGetIntValue("modificationIndex", out int index))
        {
            Snitch.LogError("Modification with data container did not contain modificationIndex: " + entry.ToJSON());
            return;
        }
        if (applied.Find(pending => pending.ModificationIndex == index) is not { } completed)
        {
            Snitch.LogError($"Could not find pending modification to complete with index: {index}: {entry.ToJSON()}");
            return;
        }

        applied.Remove(completed);
        if (!entry.TryGetDataContainerValue("changes", out var changes))
        {
            Snitch.LogError($"Modification {index} did not contain changes container: {entry.ToJSON()}");
            completed.HandleFailure(handler.GetStatusCodeForMalformedResponse());
        }
        else if (!completed.Request.TryParseResponseItems(changes, out _))
        {
            Snitch.LogError($"Could not parse response for Modification {index}: {entry.ToJSON()}");
            completed.HandleFailure(handler.GetStatusCodeForMalformedResponse());
        }
        else
        {
            (completed.CurrentState, completed.ResponseResult) = (State.Succeeded, Result.Succeeded);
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
