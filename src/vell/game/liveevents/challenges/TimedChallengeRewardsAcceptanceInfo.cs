namespace Vell.Game.LiveEvents;

/// <summary>Selects the rewards of a list to claim.</summary>
public sealed class TimedChallengeRewardsAcceptanceInfo
{
    /// <summary>Whether to claim everything that can be claimed.</summary>
    public bool ClaimAll { get; init; }

    /// <summary>The selected rewards by group id.</summary>
    public Dictionary<string, TimedChallengeRewardAcceptanceGroupInfo> AcceptanceGroupInfos { get; } = [];

    public void AddNew(string groupId, TimedChallengeRewardAcceptanceGroupInfo groupInfo) => AcceptanceGroupInfos.Add(groupId, groupInfo);
}

public sealed class TimedChallengeRewardAcceptanceGroupInfo
{
    /// <summary>Whether to claim the group's own reward.</summary>
    public bool AcceptGroup { get; init; }
    public List<string> SubIDsToAccept { get; init; } = [];
}
