namespace Vell.Game.LiveEvents;

/// <summary>Which rewards of a list are to be taken.</summary>
public sealed class TimedChallengeRewardsAcceptanceInfo
{
    /// <summary>Everything that can be taken.</summary>
    public bool ClaimAll { get; init; }

    /// <summary>By the group's id.</summary>
    public Dictionary<string, TimedChallengeRewardAcceptanceGroupInfo> AcceptanceGroupInfos { get; } = [];

    public void AddNew(string groupId, TimedChallengeRewardAcceptanceGroupInfo groupInfo) => AcceptanceGroupInfos.Add(groupId, groupInfo);
}

public sealed class TimedChallengeRewardAcceptanceGroupInfo
{
    /// <summary>The group's own reward.</summary>
    public bool AcceptGroup { get; init; }
    public List<string> SubIDsToAccept { get; init; } = [];
}
