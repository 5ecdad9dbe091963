namespace Vell.Framework.AssetBundles;

/// <summary>Where the server of the downloaded content saw the player.</summary>
public sealed record GeographicLocation(string? CountryCode);
