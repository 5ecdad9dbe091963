namespace Kestra.Vantrel.WaterfallAds;

/// <summary>Reports advertisements that failed or weren't watched to the end.</summary>
public interface IWaterfallAdsAnalyticsInterface
{
    void ReportFailedAdWatch(string adPlacementID, string adSource);
}
