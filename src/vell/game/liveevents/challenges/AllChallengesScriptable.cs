using Vantrel.Online.Availability;

namespace Vell.Game.LiveEvents;

/// <summary>The lists that take turns, counted from a first day.</summary>
public sealed class AllChallengesScriptable : Asset
{
    public SerializableDate startDate = new();
    public List<WeakAssetReference> DailyChallengeList = [];
    public List<WeakAssetReference> WeeklyChallengeList = [];
    public List<WeakAssetReference> MonthlyChallengeList = [];
}
