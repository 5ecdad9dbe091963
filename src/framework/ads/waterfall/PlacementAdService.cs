namespace Kestra.Vantrel.WaterfallAds;

/// <summary>An ad server of one placement. Servers with a lower priority number are asked first.</summary>
public sealed class PlacementAdService(IAdServer adServer, IReadOnlyList<IWaterfallAdsRequirement>? requirements, int priority)
{
    public IAdServer AdServer => adServer;
    public int Priority => priority;
    public bool FulfillsRequirements => requirements?.All(static requirement => requirement.FullfillsRequirement()) ?? true;
}
