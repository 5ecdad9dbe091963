using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>The part of a remote method that does not depend on how it reaches the server.</summary>
public abstract class RemoteMethodBase(string methodName) : IRemoteMethod
{
    readonly BooleanLensManager invocations = new();

    public string MethodName => methodName;
    public RemoteMethodStatus CurrentStatus => invocations.AnyLensesExist() ? RemoteMethodStatus.Invoking : RemoteMethodStatus.Idle;

    public RemoteMethodInvocation Invoke(IDataContainer parameters) => Start(new(parameters, null, parameters.ToJSON() ?? "{}"));

    public RemoteMethodInvocation Invoke(Dictionary<string, object?> parameters) => Start(new(null, parameters, Json.Write(parameters)));

    public RemoteMethodInvocation Invoke(string payload) => Start(new(null, null, payload));

    /// <summary>Sends the payload. Exceptions are turned into a response with <see cref="RemoteMethodError.Unknown"/>.</summary>
    protected abstract Task<RemoteMethodResponse> Send(string payload);

    RemoteMethodInvocation Start(RemoteMethodRequest request)
    {
        var lens = invocations.CreateLens();
        var deferred = new Deferred<RemoteMethodResponse>();
        deferred.Always(lens.Finish);
        Answer(request.Payload, deferred);
        return new(request, deferred, this);
    }

    async void Answer(string payload, Deferred<RemoteMethodResponse> deferred)
    {
        RemoteMethodResponse response;
        try
        {
            response = await Send(payload);
        }
        catch (Exception e)
        {
            response = new() { Error = RemoteMethodError.Unknown, InternalException = e };
        }
        _ = deferred.Resolve(response);
    }
}
