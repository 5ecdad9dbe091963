namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Hears of advertisements that were not shown to their end.</summary>
public interface IWaterfallAdsAnalyticsInterface
{
    void ReportFailedAdWatch(string adPlacementID, string adSource);
}
