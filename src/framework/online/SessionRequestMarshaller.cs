/*
 * Carries each request from wrapping to a final response. SendSessionRequest sends it, and the
 * reply comes back through HandleRemoteMethodResponse, which turns it into a status and either
 * finishes the request or passes it to HandleFailedResponse. That retries, prompts the player or
 * finishes, and a retry goes through SendRequest again, so a request may circle several times
 * before Deliver hands out its latest response. Requests that want order share orderedPending,
 * where an unfinished one holds back those behind it. After Dispose, replies and waiting retries
 * are dropped.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Online;

/// <summary>
/// Retries failed requests, and asks the player if retries don't help. Delivers responses in the order of the requests, except to requests that
/// want theirs at once. Any number of requests may be pending at the same time.
/// </summary>
public sealed class SessionRequestMarshaller(
    IOnlineUnrecoverableSystemErrorHandler unrecoverableErrorHandler, IRequestSystemErrorRetryPrompter retryPrompter,
    ISessionRequestInputBlocker inputBlocker, [InjectOptional] IServerMessageHandler? serverMessageHandler = null)
    : ISessionRequestMarshaller, IDisposable
{
    /// <summary>In seconds. Each further retry waits twice as long as the one before.</summary>
    const float FirstRetryDelay = .5f;

    /// <summary>
    /// In the order of the calls to SendSessionRequest. Finished requests stay here until
    /// everything before them has been delivered.
    /// </summary>
    readonly List<MarshalledSessionRequest> orderedPending = [];
    bool isDisposed;

    public event SessionRequestSentDelegate? OnSessionRequestSent;

    public void SendSessionRequest(SessionRequest request)
    {
        // Wrapped only once, so every retry sends the same payload.
        var marshalledRequest = new MarshalledSessionRequest(request, request.Config.PayloadWrapper.WrapPayloadForTransmission(request.RequestData));
        // Must come before sending: a reply that is handled within SendRequest has to find its
        // request in the queue.
        if (marshalledRequest.IsInOrder) orderedPending.Add(marshalledRequest);
        SendRequest(marshalledRequest);
    }

    /// <summary>Drops all responses that arrive from now on, because their session has ended.</summary>
    public void Dispose()
    {
        isDisposed = true;
        orderedPending.Clear();
    }

    /// <summary>
    /// Serves first attempts and retries alike, so OnSessionRequestSent is raised once per attempt,
    /// not once per request.
    /// </summary>
    void SendRequest(MarshalledSessionRequest marshalledRequest)
    {
        var invocation = marshalledRequest.Request.RemoteMethod.Invoke(marshalledRequest.WrappedPayload);
        invocation.ResponsePromise.Always(() => HandleRemoteMethodResponse(marshalledRequest, invocation.ResponsePromise));
        OnSessionRequestSent?.Invoke(marshalledRequest.Request);
    }

    void HandleRemoteMethodResponse(MarshalledSessionRequest marshalledRequest, IPromise<RemoteMethodResponse> responsePromise)
    {
        // Nothing else cancels a request that is under way, so its reply can still arrive after
        // the session has ended.
        if (isDisposed) return;
        marshalledRequest.LatestResponse = GenerateResponse(marshalledRequest.Request, responsePromise);
        if (marshalledRequest.LatestResponse.SystemStatusCode == SystemStatusCode.Success) FinishRequest(marshalledRequest);
        else HandleFailedResponse(marshalledRequest);
    }

    static SessionRequestResponse GenerateResponse(SessionRequest request, IPromise<RemoteMethodResponse> responsePromise)
    {
        // Always runs for a rejected promise too, and that has no result to read.
        if (!responsePromise.IsResolved()) return new(ResponseData: null, SystemStatusCode.ClientFailure_Unknown, UserStatusCode: 0);
        if (responsePromise.Result.Error != RemoteMethodError.None) return new(ResponseData: null, GetStatusCode(responsePromise.Result.Error), UserStatusCode: 0);

        // The return value isn't needed: when StandardSessionRequestPayloadUnwrapper fails, it
        // sets the code to SessionFailure_MalformedResponse, which is handled below like an error
        // sent by the server.
        request.Config.PayloadUnwrapper.TryExtractResponsePayload(responsePromise.Result.ResultContainer, out var data, out int code);
        // Success here means only that the system raised no error. A code of 412, for example,
        // gives Success with 412 as the user status, and the caller has to judge it.
        if (!SystemStatusCodeHelper.IsSystemError(code)) return new(data, SystemStatusCode.Success, code);
        // A code below 400 that the enum doesn't define, such as 260, ends up as Unrecognized,
        // which is finished without a retry.
        if (SystemStatusCodeHelper.TryGetStatusCodeForInt(code, out var status)) return new(data, status, UserStatusCode: 0);
        Snitch.LogError($"Unrecognized status code: {code}");
        return new(data, SystemStatusCode.Unrecognized, UserStatusCode: 0);
    }

    /// <summary>
    /// Each result lies in the range that IsTransmissionFailure tests, so all these errors get
    /// delayed retries.
    /// </summary>
    static SystemStatusCode GetStatusCode(RemoteMethodError error) => error switch
    {
        RemoteMethodError.NetworkUnavailable => SystemStatusCode.TransmissionFailure_NoInternet,
        RemoteMethodError.NetworkSocketError => SystemStatusCode.TransmissionFailure_SocketException,
        RemoteMethodError.HttpError => SystemStatusCode.TransmissionFailure_RequestFailed,
        RemoteMethodError.ResponseParseFailure => SystemStatusCode.TransmissionFailure_MalformedResponse,
        RemoteMethodError.TimedOut => SystemStatusCode.TransmissionFailure_RequestTimedOut,
        _ => SystemStatusCode.TransmissionFailure_Unknown,
    };

    void HandleFailedResponse(MarshalledSessionRequest marshalledRequest)
    {
        var status = marshalledRequest.LatestResponse.SystemStatusCode;
        Snitch.LogWarning($"Received status code: {status}");
        switch (status)
        {
            case var _ when SystemStatusCodeHelper.IsTransmissionFailure(status):
            // The line or the server may need time to recover, so these retries wait longer each
            // time. Only this group can lead to a prompt.
            case SystemStatusCode.ServerFailure_ServerBusy or SystemStatusCode.ServerFailure_ServerTimeout:
                if (TryAutomaticRetryRequest(marshalledRequest, FirstRetryDelay)) break;
                if (marshalledRequest.Request.Config.ShowSyncPanel) PromptRetryRequest(marshalledRequest);
                else FinishRequest(marshalledRequest);
                break;
            case SystemStatusCode.ClientFailure_Unknown or SystemStatusCode.ServerFailure_Unknown or SystemStatusCode.ServerFailure_ServerDown:
            // The range stops before AppUpdateRequired and BlockingServerMessage, which the next
            // case finishes at once because it doesn't retry.
            case >= SystemStatusCode.SessionFailure_Unknown and <= SystemStatusCode.SessionFailure_MalformedResponse:
                if (!TryAutomaticRetryRequest(marshalledRequest)) FinishRequest(marshalledRequest);
                break;
            case SystemStatusCode.SessionFailure_AppUpdateRequired or SystemStatusCode.SessionFailure_BlockingServerMessage:
                FinishRequest(marshalledRequest);
                break;
            default:
                // The payload isn't logged, because that of a session start contains the account's secret.
                Snitch.LogError($"Unhandled status code: {status} for request: {marshalledRequest.Request.RemoteMethod.MethodName}");
                FinishRequest(marshalledRequest);
                break;
        }
    }

    /// <param name="firstDelay">In seconds. 0 to send every retry at once.</param>
    bool TryAutomaticRetryRequest(MarshalledSessionRequest marshalledRequest, float firstDelay = 0)
    {
        // There is one retry more than the setting says.
        if (marshalledRequest.TryAttemptIndex > marshalledRequest.Request.Config.NumRetriesBeforeFail) return false;
        // Doubles with the index: .5, 1, 2 and 4 seconds for indices 0 to 3. With a first delay of
        // 0, it stays 0.
        float delay = firstDelay * (1 << marshalledRequest.TryAttemptIndex);
        marshalledRequest.TryAttemptIndex++;
        Snitch.LogWarning($"Retry attempt {marshalledRequest.TryAttemptIndex} for request...");
        SendLater(marshalledRequest, delay);
        return true;
    }

    /// <summary>
    /// With a delay of 0, the loop is skipped and the request is sent before this method returns.
    /// </summary>
    async void SendLater(MarshalledSessionRequest marshalledRequest, float delay)
    {
        var time = World.Current.Time;
        float sendAt = time.RealSinceStart + delay;
        // Continues in the next frame.
        while (time.RealSinceStart < sendAt) await Task.Yield();
        // The session may have ended during the wait.
        if (!isDisposed) SendRequest(marshalledRequest);
    }

    void PromptRetryRequest(MarshalledSessionRequest marshalledRequest)
    {
        // The prompt can appear repeatedly for one request, but input is blocked for it only once.
        if (!marshalledRequest.HasAttachedSyncPanel)
        {
            marshalledRequest.HasAttachedSyncPanel = true;
            inputBlocker.BlockInputForRequest(marshalledRequest.Request);
        }
        retryPrompter.PromptUserToRetry((int)marshalledRequest.LatestResponse.SystemStatusCode)
            .Done(() =>
            {
                // The index is already past the limit and isn't reset, so if this attempt is lost
                // as well, the player is asked again without automatic retries in between.
                marshalledRequest.TryAttemptIndex++;
                SendRequest(marshalledRequest);
            })
            .Fail(_ => FinishRequest(marshalledRequest));
    }

    void FinishRequest(MarshalledSessionRequest marshalledRequest)
    {
        marshalledRequest.RequestFinished = true;
        if (marshalledRequest.IsInOrder) ResolveAllFinishedOrderedRequests();
        else Deliver(marshalledRequest);
    }

    /// <summary>
    /// Delivers from the front up to the first unfinished request. If B finishes before A, nothing
    /// happens; once A finishes, A and B are delivered in turn, while an unfinished C stays.
    /// </summary>
    void ResolveAllFinishedOrderedRequests()
    {
        while (orderedPending.Count > 0 && orderedPending[0].RequestFinished)
        {
            var next = orderedPending[0];
            // Removed before delivery, because a caller's callback may finish another request and
            // enter this loop again, which would otherwise deliver this one twice.
            orderedPending.RemoveAt(0);
            Deliver(next);
        }
    }

    void Deliver(MarshalledSessionRequest marshalledRequest)
    {
        // The caller gets no response in this case; its promise stays pending.
        if (marshalledRequest.EndsSession)
        {
            HandleFinishedUnrecoverableError(marshalledRequest.LatestResponse);
            return;
        }
        try
        {
            marshalledRequest.ResolveWithLatestResponse();
        }
        catch (Exception error)
        {
            // An error in one caller's callback must not keep the others from getting their responses.
            Snitch.LogException(error);
        }
        // Reached even if the callback threw, so a message from the server isn't lost.
        serverMessageHandler?.TryParseAndShowServerMessage(marshalledRequest.LatestResponse.ResponseData, marshalledRequest.LatestResponse.UserStatusCode);
    }

    void HandleFinishedUnrecoverableError(SessionRequestResponse response)
    {
        // Also ends the loop in ResolveAllFinishedOrderedRequests, so finished requests further
        // back aren't delivered to a session that is over.
        orderedPending.Clear();
        // If the handler has shown a message, that replaces the general error handling.
        if (serverMessageHandler?.TryParseAndShowServerMessage(response.ResponseData, response.UserStatusCode) == true) return;
        unrecoverableErrorHandler.HandleUnrecoverableError((int)response.SystemStatusCode);
    }
}
