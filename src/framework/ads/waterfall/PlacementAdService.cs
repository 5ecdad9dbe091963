namespace Kestra.Vantrel.WaterfallAds;

/// <summary>A server's place in the waterfall of one placement; lower priorities are asked first.</summary>
public sealed class PlacementAdService(IAdServer adServer, IReadOnlyList<IWaterfallAdsRequirement>? requirements, int priority)
{
    public IAdServer AdServer => adServer;
    public int Priority => priority;
    public bool FulfillsRequirements => requirements?.All(static requirement => requirement.FullfillsRequirement()) ?? true;
}
