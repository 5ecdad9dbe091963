using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>One kind of request that a player's session can make.</summary>
public interface ISessionRequestMethod
{
    /// <summary>Sends at once; packing, repeating and the order of answers are taken care of.</summary>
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
