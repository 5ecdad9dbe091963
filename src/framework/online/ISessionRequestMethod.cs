using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>One thing that the game's server can be asked.</summary>
public interface ISessionRequestMethod
{
    SessionRequest MakeSessionRequest(IMutableDataContainer requestData);
}
