using Vantrel.Online.Availability;

namespace Vell.Game.LiveEvents;

/// <summary>The daily, weekly and monthly challenge lists, which rotate from a start date.</summary>
public sealed class AllChallengesScriptable : Asset
{
    public SerializableDate startDate = new();
    public List<WeakAssetReference> DailyChallengeList = [];
    public List<WeakAssetReference> WeeklyChallengeList = [];
    public List<WeakAssetReference> MonthlyChallengeList = [];
}
