using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A request of the player's session that was handed over for sending.</summary>
public sealed class SessionRequest(IRemoteMethod remoteMethod, SessionRequestMethodConfig config, IMutableDataContainer requestData)
{
    readonly Deferred<SessionRequestResponse> response = new();

    public IRemoteMethod RemoteMethod => remoteMethod;
    public SessionRequestMethodConfig Config => config;

    /// <summary>What the caller gave, before it went into its envelope.</summary>
    public IMutableDataContainer RequestData => requestData;

    /// <summary>Resolves with the final response, after all attempts; never rejected, and never settled when the game has to restart.</summary>
    public IPromise<SessionRequestResponse> ResponsePromise => response;

    public void ResolveRequest(SessionRequestResponse sessionResponse) => response.Resolve(sessionResponse);
}

/// <param name="ResponseData">What the server had to say; null when it was only the status.</param>
/// <param name="UserStatusCode">The server's word on the matter itself: 100 or a code from 400 on; 0 when the request never got that far.</param>
public sealed record SessionRequestResponse(IDataContainer? ResponseData, SystemStatusCode SystemStatusCode, int UserStatusCode);
