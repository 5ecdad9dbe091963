namespace Vell.Framework.Online;

/// <summary>The player's two-letter country code, or "ZZ" while it is unknown.</summary>
public sealed class GeoLocationService(string? countryCode = null)
{
    public string CountryCode { get; set; } = string.IsNullOrWhiteSpace(countryCode) ? "ZZ" : countryCode;
}
