using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Online;

/// <summary>
/// Repeats what fails on its way, asks the player when that doesn't help, and delivers answers in the order of the requests. Any number may
/// be on their way together.
/// </summary>
public sealed class SessionRequestMarshaller(
    IOnlineUnrecoverableSystemErrorHandler unrecoverableErrorHandler, IRequestSystemErrorRetryPrompter retryPrompter,
    ISessionRequestInputBlocker inputBlocker, [InjectOptional] IServerMessageHandler? serverMessageHandler = null)
    : ISessionRequestMarshaller, IDisposable
{
    readonly List<MarshalledSessionRequest> orderedPending = [];
    bool isDisposed;

    public event SessionRequestSentDelegate? OnSessionRequestSent;

    public void SendSessionRequest(SessionRequest request)
    {
        var marshalled = new MarshalledSessionRequest(request, request.Config.PayloadWrapper.WrapPayloadForTransmission(request.RequestData));
        if (marshalled.IsInOrder) orderedPending.Add(marshalled);
        SendRequest(marshalled);
    }

    /// <summary>Answers that come later belong to a session that is over.</summary>
    public void Dispose()
    {
        isDisposed = true;
        orderedPending.Clear();
    }

    void SendRequest(MarshalledSessionRequest marshalled)
    {
        var invocation = marshalled.Request.RemoteMethod.Invoke(marshalled.WrappedPayload);
        invocation.ResponsePromise.Always(() => HandleRemoteMethodResponse(marshalled, invocation.ResponsePromise));
        OnSessionRequestSent?.Invoke(marshalled.Request);
    }

    void HandleRemoteMethodResponse(MarshalledSessionRequest marshalled, IPromise<RemoteMethodResponse> answer)
    {
        if (isDisposed) return;
        marshalled.LatestResponse = GenerateResponse(marshalled.Request, answer);
        if (marshalled.LatestResponse.SystemStatusCode == SystemStatusCode.Success) FinishRequest(marshalled);
        else HandleFailedResponse(marshalled);
    }

    static SessionRequestResponse GenerateResponse(SessionRequest request, IPromise<RemoteMethodResponse> answer)
    {
        if (!answer.IsResolved()) return new(null, SystemStatusCode.ClientFailure_Unknown, 0);
        if (answer.Result.Error != RemoteMethodError.None) return new(null, GetStatusCode(answer.Result.Error), 0);

        request.Config.PayloadUnwrapper.TryExtractResponsePayload(answer.Result.ResultContainer, out var data, out int code);
        if (!SystemStatusCodeHelper.IsSystemError(code)) return new(data, SystemStatusCode.Success, code);
        if (SystemStatusCodeHelper.TryGetStatusCodeForInt(code, out var status)) return new(data, status, 0);
        Snitch.LogError($"Unrecognized status code: {code}");
        return new(data, SystemStatusCode.Unrecognized, 0);
    }

    static SystemStatusCode GetStatusCode(RemoteMethodError error) => error switch
    {
        RemoteMethodError.NetworkUnavailable => SystemStatusCode.TransmissionFailure_NoInternet,
        RemoteMethodError.NetworkSocketError => SystemStatusCode.TransmissionFailure_SocketException,
        RemoteMethodError.HttpError => SystemStatusCode.TransmissionFailure_RequestFailed,
        RemoteMethodError.ResponseParseFailure => SystemStatusCode.TransmissionFailure_MalformedResponse,
        RemoteMethodError.TimedOut => SystemStatusCode.TransmissionFailure_RequestTimedOut,
        _ => SystemStatusCode.TransmissionFailure_Unknown,
    };

    void HandleFailedResponse(MarshalledSessionRequest marshalled)
    {
        var status = marshalled.LatestResponse.SystemStatusCode;
        Snitch.LogWarning($"Received status code: {status}");
        switch (status)
        {
            case var _ when SystemStatusCodeHelper.IsTransmissionFailure(status):
            case SystemStatusCode.ServerFailure_ServerBusy or SystemStatusCode.ServerFailure_ServerTimeout:
                if (TryAutomaticRetryRequest(marshalled)) break;
                if (marshalled.Request.Config.ShowSyncPanel) PromptRetryRequest(marshalled);
                else FinishRequest(marshalled);
                break;
            case SystemStatusCode.ClientFailure_Unknown or SystemStatusCode.ServerFailure_Unknown or SystemStatusCode.ServerFailure_ServerDown:
            case >= SystemStatusCode.SessionFailure_Unknown and <= SystemStatusCode.SessionFailure_MalformedResponse:
                if (!TryAutomaticRetryRequest(marshalled)) FinishRequest(marshalled);
                break;
            case SystemStatusCode.SessionFailure_AppUpdateRequired or SystemStatusCode.SessionFailure_BlockingServerMessage:
                FinishRequest(marshalled);
                break;
            default:
                // Without the payload: that of a session's start holds the account's secret.
                Snitch.LogError($"Unhandled status code: {status} for request: {marshalled.Request.RemoteMethod.MethodName}");
                FinishRequest(marshalled);
                break;
        }
    }

    bool TryAutomaticRetryRequest(MarshalledSessionRequest marshalled)
    {
        if (marshalled.TryAttemptIndex > marshalled.Request.Config.NumRetriesBeforeFail) return false;
        marshalled.TryAttemptIndex++;
        Snitch.LogWarning($"Retry attempt {marshalled.TryAttemptIndex} for request...");
        SendRequest(marshalled);
        return true;
    }

    void PromptRetryRequest(MarshalledSessionRequest marshalled)
    {
        if (!marshalled.HasAttachedSyncPanel)
        {
            marshalled.HasAttachedSyncPanel = true;
            inputBlocker.BlockInputForRequest(marshalled.Request);
        }
        retryPrompter.PromptUserToRetry((int)marshalled.LatestResponse.SystemStatusCode)
            .Done(() =>
            {
                marshalled.TryAttemptIndex++;
                SendRequest(marshalled);
            })
            .Fail(_ => FinishRequest(marshalled));
    }

    void FinishRequest(MarshalledSessionRequest marshalled)
    {
        marshalled.RequestFinished = true;
        if (marshalled.IsInOrder) ResolveAllFinishedOrderedRequests();
        else Deliver(marshalled);
    }

    void ResolveAllFinishedOrderedRequests()
    {
        while (orderedPending.Count > 0 && orderedPending[0].RequestFinished)
        {
            var next = orderedPending[0];
            orderedPending.RemoveAt(0);
            Deliver(next);
        }
    }

    void Deliver(MarshalledSessionRequest marshalled)
    {
        if (marshalled.EndsSession)
        {
            HandleFinishedUnrecoverableError(marshalled.LatestResponse);
            return;
        }
        try
        {
            marshalled.ResolveWithLatestResponse();
        }
        catch (Exception exception)
        {
            // What one caller does wrong must not keep the others from their answers.
            Snitch.LogException(exception);
        }
        serverMessageHandler?.TryParseAndShowServerMessage(marshalled.LatestResponse.ResponseData, marshalled.LatestResponse.UserStatusCode);
    }

    void HandleFinishedUnrecoverableError(SessionRequestResponse response)
    {
        orderedPending.Clear();
        if (serverMessageHandler?.TryParseAndShowServerMessage(response.ResponseData, response.UserStatusCode) == true) return;
        unrecoverableErrorHandler.HandleUnrecoverableError((int)response.SystemStatusCode);
    }
}
