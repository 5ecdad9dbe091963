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

/// <summary>What was sent: the payload, and what it was made from if not a text.</summary>
public sealed record RemoteMethodRequest(IDataContainer? ParameterContainer, Dictionary<string, object?>? ParameterDict, string Payload);

/// <summary>The handle of one call.</summary>
public sealed record RemoteMethodInvocation(
    RemoteMethodRequest Request, IPromise<RemoteMethodResponse> ResponsePromise, IRemoteMethod InvokedMethod);

/// <summary>Lets a routine wait for the answer of a call.</summary>
public sealed class RemoteMethodInvocationYieldInstruction : IWait
{
    public RemoteMethodInvocationYieldInstruction(RemoteMethodInvocation invocation)
    {
        InvocationPromise = invocation.ResponsePromise;
        InvocationPromise.Done(response => InvocationResponse = response);
    }

    public IPromise<RemoteMethodResponse> InvocationPromise { get; }

    /// <summary>Null until the answer is there.</summary>
    public RemoteMethodResponse? InvocationResponse { get; private set; }
    public bool KeepWaiting => InvocationPromise.IsPending();
}
