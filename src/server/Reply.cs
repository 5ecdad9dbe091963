using Vell.Framework.Data;

namespace Vell.Server;

/// <summary>An answer before it goes into its envelope.</summary>
public sealed record Reply(int Status, IDataContainer? Data = null);
