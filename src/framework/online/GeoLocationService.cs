namespace Vell.Framework.Online;

/// <summary>The player's country by its two letters; "ZZ" until it is known.</summary>
public sealed class GeoLocationService(string? countryCode = null)
{
    public string CountryCode { get; set; } = string.IsNullOrWhiteSpace(countryCode) ? "ZZ" : countryCode;
}
