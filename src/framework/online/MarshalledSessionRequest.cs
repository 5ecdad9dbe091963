using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A pending request with the state of its delivery.</summary>
sealed class MarshalledSessionRequest(SessionRequest request, IMutableDataContainer wrappedPayload)
{
    public SessionRequest Request => request;

    /// <summary>Created once, so that every retry sends the same data.</summary>
    public IMutableDataContainer WrappedPayload => wrappedPayload;
    public int TryAttemptIndex { get; set; }
    public bool HasAttachedSyncPanel { get; set; }
    public SessionRequestResponse LatestResponse { get; set; } = new(null, SystemStatusCode.None, 0);

    /// <summary>Whether the latest response is the final one.</summary>
    public bool RequestFinished { get; set; }

    public bool IsInOrder => request.Config.ResponseHandleBehaviour == RequestResponseHandleBehaviour.HandleInOrder;
    public bool EndsSession => LatestResponse.SystemStatusCode != SystemStatusCode.Success && request.Config.FailBehaviour != RequestFailBehaviour.Ignore;

    public void ResolveWithLatestResponse() => request.ResolveRequest(LatestResponse);
}
