namespace Kestra.Vantrel;

/// <summary>The size of an entry in the shop.</summary>
public enum ShopPlacementType
{
    Small = 0,
    Standard = 1,
    Banner = 2,
}
