namespace Kestra.Vantrel;

/// <summary>How the player got to an offer.</summary>
public enum FeaturedStoreItemOrigin
{
    NotFeatured = 0,
    Unknown = 1,
    StoreBanner = 2,
    CurrencyButton = 3,
    Modal = 4,
    Tutorial = 5,
}
