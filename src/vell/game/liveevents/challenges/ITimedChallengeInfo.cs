using Kestra.Vantrel.Util;
using Vell.Framework.Data;

namespace Vell.Game.LiveEvents;

/// <summary>The list that a challenge belongs to. Progress is stored under the names of these members.</summary>
public enum ChallengeType
{
    Daily,
    Weekly,
    Monthly,
    Live,
}

/// <summary>The keys of stored progress.</summary>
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

/// <summary>The state of a challenge, or of a group of challenges, which is complete when each of them is.</summary>
public interface ITimedChallengeInfo
{
    int TargetCompletion { get; }
    DiscernibleStruct<int> TimesCompleted { get; }
    DiscernibleStruct<bool> RewardAccepted { get; }

    /// <summary>The text key of the task. In the text, "[#amount]" stands for the number of times.</summary>
    string LocalizedId { get; }
    string TitleId { get; }
    string InstanceID { get; }

    /// <summary>Works out how the given actions change the stored progress. The challenge itself stays unchanged.</summary>
    /// <param name="changes">The changes to store.</param>
    /// <param name="recreateEntireContainer">Whether to store the whole state, even if the actions don't change it.</param>
    /// <returns>False if there is nothing to store.</returns>
    bool InformChallengeAndReturnChangeContainer(
        IReadOnlyList<ChallengeInformation> challengeInformations, out IMutableDataContainer changes, bool recreateEntireContainer);

    /// <summary>Adds the reward and returns the changes to store. The challenge itself changes only when the server has confirmed it.</summary>
    void ClaimChallengeRewardAndReturnChangeContainer(PendingRewards pendingRewards, out IMutableDataContainer changes);

    /// <summary>Applies stored progress.</summary>
    void ApplyDataContainer(IDataContainer container);
    IMutableDataContainer CreateDataContainer();
    DiscernibleStruct<bool> ChallengeCompleted { get; }
    FixedRewardsScriptable? FixedReward { get; }
}
