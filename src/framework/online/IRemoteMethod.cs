using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

public enum RemoteMethodStatus
{
    Idle,
    Invoking,
}

/// <summary>One operation of the game's server. Calls are independent of each other, and none ever rejects its promise.</summary>
public interface IRemoteMethod
{
    /// <summary>A short name for logs.</summary>
    string MethodName { get; }
    RemoteMethodStatus CurrentStatus { get; }
    RemoteMethodInvocation Invoke(IDataContainer parameters);
    RemoteMethodInvocation Invoke(Dictionary<string, object?> parameters);
    RemoteMethodInvocation Invoke(string payload);
}

/// <summary>The payload that was sent, and the container or dictionary that it was made from, if any.</summary>
public sealed record RemoteMethodRequest(IDataContainer? ParameterContainer, Dictionary<string, object?>? ParameterDict, string Payload);

/// <summary>A running or finished call of a remote method.</summary>
public sealed record RemoteMethodInvocation(
    RemoteMethodRequest Request, IPromise<RemoteMethodResponse> ResponsePromise, IRemoteMethod InvokedMethod);

/// <summary>Lets a coroutine wait for the response to a call. Not used by the game.</summary>
public sealed class RemoteMethodInvocationYieldInstruction : IWait
{
    public RemoteMethodInvocationYieldInstruction(RemoteMethodInvocation invocation)
    {
        InvocationPromise = invocation.ResponsePromise;
        InvocationPromise.Done(response => InvocationResponse = response);
    }

    public IPromise<RemoteMethodResponse> InvocationPromise { get; }

    /// <summary>Null until the response has arrived.</summary>
    public RemoteMethodResponse? InvocationResponse { get; private set; }
    public bool KeepWaiting => InvocationPromise.IsPending();
}
