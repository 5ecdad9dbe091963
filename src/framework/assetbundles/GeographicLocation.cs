namespace Vell.Framework.AssetBundles;

/// <summary>The player's location, as detected by the server that lists the live content.</summary>
public sealed record GeographicLocation(string? CountryCode);
