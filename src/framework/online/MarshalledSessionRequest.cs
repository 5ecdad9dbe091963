using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A request on its way, with all that happened to it.</summary>
sealed class MarshalledSessionRequest(SessionRequest request, IMutableDataContainer wrappedPayload)
{
    public SessionRequest Request => request;

    /// <summary>Made once: each attempt sends the same.</summary>
    public IMutableDataContainer WrappedPayload => wrappedPayload;
    public int TryAttemptIndex { get; set; }
    public bool HasAttachedSyncPanel { get; set; }
    public SessionRequestResponse LatestResponse { get; set; } = new(null, SystemStatusCode.None, 0);

    /// <summary>The latest response is the final one.</summary>
    public bool RequestFinished { get; set; }

    public bool IsInOrder => request.Config.ResponseHandleBehaviour == RequestResponseHandleBehaviour.HandleInOrder;
    public bool EndsSession => LatestResponse.SystemStatusCode != SystemStatusCode.Success && request.Config.FailBehaviour != RequestFailBehaviour.Ignore;

    public void ResolveWithLatestResponse() => request.ResolveRequest(LatestResponse);
}
