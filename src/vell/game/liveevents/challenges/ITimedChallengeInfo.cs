using Kestra.Vantrel.Util;
using Vell.Framework.Data;

namespace Vell.Game.LiveEvents;

/// <summary>Which list a challenge belongs to. The members' names are also the types under which progress is stored.</summary>
public enum ChallengeType
{
    Daily,
    Weekly,
    Monthly,
    Live,
}

/// <summary>The words of stored progress.</summary>
public enum TimedChallengeServiceKeys
{
    SubChallenges,
    RewardAccepted,
    Expiry,
    TimesCompleted,
    TargetCompletion,
    ChallengeInstanceID,
    GroupViewed,
}

/// <summary>A challenge as it stands now, or a whole group of them, which is complete when each of them is.</summary>
public interface ITimedChallengeInfo
{
    int TargetCompletion { get; }
    DiscernibleStruct<int> TimesCompleted { get; }
    DiscernibleStruct<bool> RewardAccepted { get; }

    /// <summary>What to do, with "[#amount]" for the number of times.</summary>
    string LocalizedId { get; }
    string TitleId { get; }
    string InstanceID { get; }

    /// <summary>Tells what changes in the stored progress when these things have happened. The challenge itself stays as it is.</summary>
    /// <returns>False when there is nothing to store.</returns>
    bool InformChallengeAndReturnChangeContainer(
        IReadOnlyList<ChallengeInformation> challengeInformations, out IMutableDataContainer mdc, bool recreateEntireContainer);

    /// <summary>Adds the reward and tells what to store. The challenge itself changes when the server has agreed.</summary>
    void ClaimChallengeRewardAndReturnChangeContainer(PendingRewards pendingRewards, out IMutableDataContainer mdc);

    /// <summary>Takes over stored progress.</summary>
    void ApplyDataContainer(IDataContainer container);
    IMutableDataContainer CreateDataContainer();
    DiscernibleStruct<bool> ChallengeCompleted { get; }
    FixedRewardsScriptable? FixedReward { get; }
}
