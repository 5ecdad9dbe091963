using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A request that was handed over for sending.</summary>
public sealed class SessionRequest(IMutableDataContainer requestData)
{
    readonly Deferred<SessionRequestResponse> responsePromise = new();

    public IMutableDataContainer RequestData => requestData;

    /// <summary>Settles with the final response, after all attempts.</summary>
    public IPromise<SessionRequestResponse> ResponsePromise => responsePromise;

    public void ResolveRequest(SessionRequestResponse response) => responsePromise.Resolve(response);
}
