using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>How a request ended.</summary>
/// <param name="ResponseData">Null when nothing readable came.</param>
/// <param name="UserStatusCode">The server's own verdict; 0 when the request failed before there was one.</param>
public sealed record SessionRequestResponse(IDataContainer? ResponseData, SystemStatusCode SystemStatusCode, int UserStatusCode);
