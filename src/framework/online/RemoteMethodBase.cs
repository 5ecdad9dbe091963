/*
 * Runs calls to the server and tracks which are still in progress. The Invoke overloads reduce
 * their parameters to a payload string for Start, which returns a promise that SendAndResolve
 * settles once the subclass's Send has finished. Each call has its own lens and promise, so calls
 * may overlap, and the status returns to Idle only after the last one.
 */
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>The part of a remote method that does not depend on how it reaches the server.</summary>
public abstract class RemoteMethodBase(string methodName) : IRemoteMethod
{
    /// <summary>Contains a lens for each running call.</summary>
    readonly BooleanLensManager runningCalls = new();

    public string MethodName => methodName;
    public RemoteMethodStatus CurrentStatus => runningCalls.AnyLensesExist() ? RemoteMethodStatus.Invoking : RemoteMethodStatus.Idle;

    public RemoteMethodInvocation Invoke(IDataContainer parameters) => Start(new(parameters, ParameterDict: null, parameters.ToJSON() ?? "{}"));

    public RemoteMethodInvocation Invoke(Dictionary<string, object?> parameters) => Start(new(ParameterContainer: null, parameters, Json.Write(parameters)));

    public RemoteMethodInvocation Invoke(string payload) => Start(new(ParameterContainer: null, ParameterDict: null, payload));

    /// <summary>Sends the payload. Exceptions are turned into a response with <see cref="RemoteMethodError.Unknown"/>.</summary>
    protected abstract Task<RemoteMethodResponse> Send(string payload);

    RemoteMethodInvocation Start(RemoteMethodRequest request)
    {
        var lens = runningCalls.CreateLens();
        var deferred = new Deferred<RemoteMethodResponse>();
        // Without this the lens would outlive its call and CurrentStatus would stay at Invoking.
        deferred.Always(lens.Finish);
        SendAndResolve(request.Payload, deferred);
        return new(request, deferred, this);
    }

    /// <summary>
    /// Nobody can await an async void method, so an exception from Send must be caught here and
    /// become a response, or the promise would stay pending.
    /// </summary>
    async void SendAndResolve(string payload, Deferred<RemoteMethodResponse> deferred)
    {
        RemoteMethodResponse response;
        try
        {
            response = await Send(payload);
        }
        catch (Exception error)
        {
            response = new() { Error = RemoteMethodError.Unknown, InternalException = error };
        }
        // Kept outside the try block, so that an exception thrown while resolving isn't taken for
        // a failed call.
        _ = deferred.Resolve(response);
    }
}
