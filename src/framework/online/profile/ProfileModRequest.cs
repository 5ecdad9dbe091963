using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>The state of a modification in the queue of <see cref="ProfileSynchronizer"/>. Sorted by modification index.</summary>
sealed class ProfileModRequest(IProfileModificationRequest request) : IComparable<ProfileModRequest>
{
    public enum State
    {
        WantsSend,
        InTransit,
        Succeeded,
        Failed,
    }

    /// <summary>The result according to the last response.</summary>
    public enum Result
    {
        Unknown,
        Succeeded,

        /// <summary>The server hasn't applied it. It is sent again.</summary>
        Skipped,

        /// <summary>The server is still waiting for an earlier modification. It is sent again.</summary>
        Unexpected,
        Failed,
    }

    public State CurrentState { get; set; }
    public Result ResponseResult { get; set; }

    /// <summary>The status code of the last failure.</summary>
    public int StatusCode { get; private set; }

    /// <summary>The number of times the modification has been sent.</summary>
    public int TryAttempt { get; private set; }
    public int NumTimesFailed { get; private set; }
    public IProfileModificationRequest Request => request;

    /// <summary>The changes as they were when the request was queued.</summary>
    public MutableDataContainer RequestContainer { get; } = Serialize(request);
    public int ModificationIndex { get; } = request.ModificationIndex;

    public MutableDataContainer BeginAttempt()
    {
        TryAttempt++;
        CurrentState = State.InTransit;
        return ToModification();
    }

    public MutableDataContainer ToModification()
    {
        var modification = new MutableDataContainer();
        modification.SetValue("modificationIndex", ModificationIndex);
        modification.SetValue("reason", request.Reason);
        modification.SetValue("changes", RequestContainer);
        return modification;
    }

    public void QueueAgain(Result result) => (CurrentState, ResponseResult) = (State.WantsSend, result);

    /// <summary>Counts the failure and queues the request for another attempt. The synchronizer gives up when the limit is reached.</summary>
    public void HandleFailure(int statusCode)
    {
        StatusCode = statusCode;
        NumTimesFailed++;
        QueueAgain(Result.Failed);
    }

    public void GiveUp(int statusCode)
    {
        (CurrentState, StatusCode) = (State.Failed, statusCode);
        request.HandleSystemError(statusCode);
    }

    public int CompareTo(ProfileModRequest? other) => ModificationIndex.CompareTo(other?.ModificationIndex ?? int.MinValue);

    static MutableDataContainer Serialize(IProfileModificationRequest request)
    {
        var changes = new MutableDataContainer();
        request.SerializeRequestItemsInto(changes);
        return changes.MutableDeepCopy();
    }
}
