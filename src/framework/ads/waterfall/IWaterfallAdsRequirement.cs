namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Keeps a server out of a placement for as long as it isn't fulfilled.</summary>
public interface IWaterfallAdsRequirement
{
    bool FullfillsRequirement();
}
