using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A request of the player's session that has been passed on for sending.</summary>
public sealed class SessionRequest(IRemoteMethod remoteMethod, SessionRequestMethodConfig config, IMutableDataContainer requestData)
{
    readonly Deferred<SessionRequestResponse> response = new();

    public IRemoteMethod RemoteMethod => remoteMethod;
    public SessionRequestMethodConfig Config => config;

    /// <summary>The caller's data, before it is wrapped and encrypted.</summary>
    public IMutableDataContainer RequestData => requestData;

    /// <summary>Resolves with the final response after all retries. It is never rejected, and stays pending if the game has to restart.</summary>
    public IPromise<SessionRequestResponse> ResponsePromise => response;

    public void ResolveRequest(SessionRequestResponse sessionResponse) => response.Resolve(sessionResponse);
}

/// <param name="ResponseData">The server's data, or null if it sent only a status.</param>
/// <param name="UserStatusCode">
/// The application's own status from the server: 100 for success or a code from 400 on. 0 if the system status is an error.
/// </param>
public sealed record SessionRequestResponse(IDataContainer? ResponseData, SystemStatusCode SystemStatusCode, int UserStatusCode);
