namespace Kestra.Vantrel.WaterfallAds;

/// <summary>What a rewarded video brings, as its server names it.</summary>
public sealed record RewardedInformation(string item, int amount);

/// <summary>How an advertisement ended that was shown.</summary>
/// <param name="RewardedInfo">Null for an interstitial.</param>
public sealed record AdServerInfo(bool IsRewarded, bool giveReward, RewardedInformation? RewardedInfo, string AdServerID);
