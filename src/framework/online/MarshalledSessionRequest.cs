using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A pending request with the state of its delivery.</summary>
sealed class MarshalledSessionRequest(SessionRequest request, IMutableDataContainer wrappedPayload)
{
    public SessionRequest Request => request;

    /// <summary>Created once, so that every retry sends the same data.</summary>
    public IMutableDataContainer WrappedPayload => wrappedPayload;

    /// <summary>0 for the first attempt.</summary>
    public int TryAttemptIndex { get; set; }

    /// <summary>Whether the player's input has been blocked for this request.</summary>
    public bool HasAttachedSyncPanel { get; set; }
    public SessionRequestResponse LatestResponse { get; set; } = new(ResponseData: null, SystemStatusCode.None, UserStatusCode: 0);

    /// <summary>Whether the latest response is the final one.</summary>
    public bool RequestFinished { get; set; }

    public bool IsInOrder => request.Config.ResponseHandleBehaviour == RequestResponseHandleBehaviour.HandleInOrder;
    public bool EndsSession => LatestResponse.SystemStatusCode != SystemStatusCode.Success && request.Config.FailBehaviour != RequestFailBehaviour.Ignore;

    public void ResolveWithLatestResponse() => request.ResolveRequest(LatestResponse);
}
