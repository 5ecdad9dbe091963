using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A kind of request that can be made within a player's session.</summary>
public interface ISessionRequestMethod
{
    /// <summary>Sends the request at once. Encryption, retries and the order of responses are handled internally.</summary>
    SessionRequest MakeSessionRequest(IMutableDataContainer requestData);
}

public sealed class SessionRequestMethod(IRemoteMethod remoteMethod, SessionRequestMethodConfig config, ISessionRequestMarshaller marshaller)
    : ISessionRequestMethod
{
    public SessionRequest MakeSessionRequest(IMutableDataContainer requestData)
    {
        var request = new SessionRequest(remoteMethod, config, requestData);
        marshaller.SendSessionRequest(request);
        return request;
    }
}
