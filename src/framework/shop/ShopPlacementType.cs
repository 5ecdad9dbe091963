namespace Kestra.Vantrel;

/// <summary>How much room an entry of the shop gets.</summary>
public enum ShopPlacementType
{
    Small = 0,
    Standard = 1,
    Banner = 2,
}
