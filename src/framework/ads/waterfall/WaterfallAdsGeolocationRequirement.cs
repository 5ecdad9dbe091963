using Vell.Framework.AssetBundles;

namespace Kestra.Vantrel.WaterfallAds;

// Not used by the game: all types in this file.

public interface IWaterfallAdsAcceptedGeolocations
{
    IReadOnlyCollection<string> AcceptedGeolcations { get; }
}

/// <param name="acceptedCountryCodes">In the same letter case as the country codes from the server.</param>
public sealed class WaterfallAdsAcceptedGeolocations(IReadOnlyCollection<string> acceptedCountryCodes) : IWaterfallAdsAcceptedGeolocations
{
    public IReadOnlyCollection<string> AcceptedGeolcations => acceptedCountryCodes;
}

/// <summary>Requires that the player is known to be in one of the accepted countries.</summary>
public sealed class WaterfallAdsGeolocationRequirement(
    IWaterfallAdsAcceptedGeolocations acceptedGeolocations, [InjectOptional] GeographicLocation? location) : IWaterfallAdsRequirement
{
    public bool FullfillsRequirement()
    {
        if (location == null) return false;
        if (acceptedGeolocations.AcceptedGeolcations.Contains(location.CountryCode)) return true;
        Snitch.Log($"Does not fullfill geo requirement with country code: {location.CountryCode}");
        return false;
    }
}
