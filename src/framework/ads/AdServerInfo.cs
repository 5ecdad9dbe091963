namespace Kestra.Vantrel.WaterfallAds;

/// <summary>The reward for watching a video, with the item name that the ad server uses.</summary>
public sealed record RewardedInformation(string item, int amount);

/// <summary>The result of a displayed advertisement.</summary>
/// <param name="IsRewarded">Whether it was a rewarded video, not an interstitial.</param>
/// <param name="giveReward">Whether the viewer earned the reward.</param>
/// <param name="RewardedInfo">Null for an interstitial.</param>
public sealed record AdServerInfo(bool IsRewarded, bool giveReward, RewardedInformation? RewardedInfo, string AdServerID);
