/*
 * Builds the requests that grant rewards or take payment, and hands them to SendRequest. A method
 * gets a request with its reason, lets rewardRequester or challengeService fill it, adds a price,
 * a receipt or a watched video where one belongs to the reward, and sends everything together.
 * Battle results that carry additional challenge information call SendRequest directly, while the
 * others go through SendCustomRequest. Losses and withdrawals start from a request without
 * rewards.
 */
using Kestra.Vantrel.IAP;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.LiveEvents;
using Vell.Game.WorldMap;

namespace Vell.Game.Profile;

// Rewards from battles, videos, gifts and the shop.
public sealed partial class ProfileInterface
{
    /// <summary>
    /// The outcome is fixed as a win whatever the encounter holds, so the caller must already have
    /// decided that the battle was won. The additional challenge information is joined in
    /// SendRequest with what is derived from the request itself; null counts as none.
    /// </summary>
    public IPromise<GameProfileModificationResponse> ApplyBattleWin(
        IEncounterInstance encounterInstance, EncounterRewardInfo encounterRewardInfo,
        IEnumerable<ChallengeInformation>? additionalChallengeInformation = null)
    {
        var result = new EncounterResult(EncounterOutcome.win, encounterInstance);
        var request = rewardRequester.RequestCombatReward(ProfileModificationReason.BattleWin, result, encounterRewardInfo);
        return SendRequest(request, showSyncPanel: true, additionalChallengeInformation);
    }

    /// <summary>
    /// Only reports the loss to the server: players keep what they own. The first two arguments have no effect. They are those of <see cref="ApplyBattleWin"/>.
    /// </summary>
    public IPromise<GameProfileModificationResponse> ApplyBattleLoss(
        IEncounterInstance encounterInstance, EncounterRewardInfo encounterRewardInfo,
        IEnumerable<ChallengeInformation>? additionalChallengeInformation = null) =>
        SendRequest(requestFactory.Create(ProfileModificationReason.BattleLoss), showSyncPanel: true, additionalChallengeInformation);

    /// <inheritdoc cref="ApplyBattleLoss"/>
    public IPromise<GameProfileModificationResponse> ApplyBattleWithdrew(
        IEncounterInstance encounterInstance, EncounterRewardInfo encounterRewardInfo,
        IEnumerable<ChallengeInformation>? additionalChallengeInformation = null) =>
        SendRequest(requestFactory.Create(ProfileModificationReason.BattleWithdrew), showSyncPanel: true, additionalChallengeInformation);

    /// <summary>Grants the currency and experience of the won battle a second time.</summary>
    public IPromise<GameProfileModificationResponse> ApplyBattleEndAdWatch(
        EncounterResult encounterResult, EncounterRewardInfo encounterRewardInfo, string adPlacementID, string adServerID) =>
        SendCustomRequest(rewardRequester.RequestPostCombatAdWatchRequest(encounterResult, encounterRewardInfo, adPlacementID, adServerID));

    /// <summary>Grants the rewards of a battle that testers skip. For a battle that was fought, use <see cref="ApplyBattleWin"/>.</summary>
    public IPromise<GameProfileModificationResponse> ApplyCombatReward(
        ProfileModificationReason profileModificationReason, IEncounterInstance encounterInstance, EncounterTeam enemyTeam,
        string[] aliensToGainXP) => SendCustomRequest(rewardRequester.RequestCombatReward(
            profileModificationReason, EncounterOutcome.win, encounterInstance, enemyTeam.HighestLevel, aliensToGainXP));

    /// <param name="adPlacementID">Null if no video was watched for the reward.</param>
    public IPromise<GameProfileModificationResponse> ApplyReward(
        ProfileModificationReason profileModificationReason, RewardInformation rewardInformation, string? adPlacementID = null,
        string adServerID = "")
    {
        var request = CreateRewardRequest(profileModificationReason, rewardInformation);
        // Only null means that no video was watched; an empty id still adds the item. The video is
        // reported as finished, so call this after it has ended.
        if (adPlacementID != null) request.AddItem(new ProfileRequestItemWatchedAd(adPlacementID, adServerID, finishedAd: true));
        return SendCustomRequest(request);
    }

    /// <summary>
    /// The amount is the price as a positive number: 50 becomes a delta of -50. The balance isn't
    /// compared with it here, unlike in PerformLevelUp, so callers check beforehand whether the
    /// player can pay.
    /// </summary>
    public IPromise<GameProfileModificationResponse> VirtualCurrencyPurchase(
        ProfileModificationReason profileModificationReason, RewardInformation rewardInformation, CurrencyType currencyTypeUsed, int amount)
    {
        var request = CreateRewardRequest(profileModificationReason, rewardInformation);
        // The price joins the rewards in one request, so that the server receives both together.
        request.AddCurrencyDelta(currencyTypeUsed, -amount);
        return SendCustomRequest(request);
    }

    public IPromise<GameProfileModificationResponse> RealMoneyPurchase(
        ProfileModificationReason reason, RewardInformation rewardInformation, IPurchasedProduct product)
    {
        var request = requestFactory.Create(reason);
        // The overload only fills the request, which lets other code add a purchase to a request
        // of its own and send it later.
        RealMoneyPurchase(request, rewardInformation, product);
        return SendCustomRequest(request);
    }

    /// <summary>Adds the purchased items and the store's receipt, by which the server recognises duplicates.</summary>
    public void RealMoneyPurchase(GameProfileModificationRequest request, RewardInformation rewardInformation, IPurchasedProduct product)
    {
        rewardRequester.RequestFromRewardInfo(request, rewardInformation.fixedReward, rewardInformation.lotteryReward);
        // The rate is a float, which C# doesn't mix with decimal without a cast. A price of 10.00
        // at a rate of 1.5 gives 15.00. An unknown currency has the rate 0, so the reported price
        // is 0 and the purchase still goes on.
        decimal priceUSD = product.LocalizedPrice * (decimal)currencyConverter.GetConversionRateToUSD(product.ISOCurrencyCode);
        // The cases look alike, but each gives the variable its platform's type, and the
        // constructor call is resolved by that type.
        switch (product)
        {
            case IPurchasediOSProduct purchase:
                request.AddItem(new ProfileRequestItemInAppPurchase(purchase, priceUSD));
                break;
            case IPurchasedAndroidProduct purchase:
                request.AddItem(new ProfileRequestItemInAppPurchase(purchase, priceUSD));
                break;
            default:
                Snitch.LogError("No request item generated for purchase!");
                break;
        }
    }

    /// <summary>
    /// Takes currency without granting anything in return. Pass a positive amount: 30 is sent as
    /// -30, whereas a negative amount would add currency.
    /// </summary>
    public IPromise<GameProfileModificationResponse> WithdrawCurrency(
        ProfileModificationReason profileModificationReason, CurrencyType currencyType, int currencyAmount)
    {
        var request = requestFactory.Create(profileModificationReason);
        request.AddCurrencyDelta(currencyType, -currencyAmount);
        return SendCustomRequest(request);
    }

    /// <summary>Rejected at once if there is no reward to claim.</summary>
    public IPromise<GameProfileModificationResponse> ApplyAllAvailableChallengeReward(ProfileModificationReason profileModificationReason)
    {
        var request = requestFactory.Create(profileModificationReason);
        // The service both fills the request and tells by its result whether there was anything to
        // claim. If not, the request is dropped unsent and the caller gets a promise that is
        // already rejected, so no sync panel is requested.
        return challengeService.FillRequestForAllClaimableChallenges(request) ? SendCustomRequest(request) : Refuse("No challenge has a reward to claim");
    }

    /// <summary>Rejected at once if none of the rewards can be claimed, for example because they have been requested already.</summary>
    public IPromise<GameProfileModificationResponse> ApplySpecificChallengeReward(
        ProfileModificationReason profileModificationReason, TimedChallengeRewardsAcceptanceInfo challengeRewardsAcceptanceInfo, ChallengeType type)
    {
        var request = requestFactory.Create(profileModificationReason);
        return challengeService.FillRequestForChallengeClaim(request, challengeRewardsAcceptanceInfo, type)
            ? SendCustomRequest(request) : Refuse("This challenge has no reward to claim");
    }

    /// <summary>
    /// Leaves the request unsent, so that callers can still add a price or a watched video. Both
    /// kinds of reward are passed on, even if only one is set, as in GrantForDebug, which sets just
    /// the fixed one.
    /// </summary>
    GameProfileModificationRequest CreateRewardRequest(ProfileModificationReason reason, RewardInformation rewardInformation)
    {
        var request = requestFactory.Create(reason);
        rewardRequester.RequestFromRewardInfo(request, rewardInformation.fixedReward, rewardInformation.lotteryReward);
        return request;
    }
}
