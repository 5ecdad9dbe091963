namespace Kestra.Vantrel.WaterfallAds;

/// <summary>A condition for using an ad server. While it isn't met, the placement skips that server.</summary>
public interface IWaterfallAdsRequirement
{
    bool FullfillsRequirement();
}
