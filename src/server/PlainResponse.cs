using Vell.Framework.Data;

namespace Vell.Server;

/// <summary>A response before it is encrypted by <see cref="Requests.Envelope"/>.</summary>
public sealed record PlainResponse(int Status, IDataContainer? Data = null);
