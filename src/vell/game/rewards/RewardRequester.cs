/*
 * Turns rewards into the items and currency changes of a profile request, for opened crystals,
 * battles and watched ads. RequestFromRewardInfo lets RewardManager do the draws, merges the
 * results and passes them to FillRequestFromPendingReward, which creates instance ids and applies
 * the currency multiplier. RequestLootReward and RequestCombatReward build on this and add what
 * else has to be recorded. RequestPostCombatAdWatchRequest builds a battle request just to copy
 * parts of it. Rewards are drawn anew on each call, so building a request twice can give different
 * results.
 */
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Game.Rewards;

/// <summary>Draws rewards and adds them to a request, which the caller sends.</summary>
public sealed class RewardRequester(
    RewardManager rewardManager, ResourceMultiplier resourceMultiplier, IReadableInventory readableInventory, GameConstantsScriptable gameConstants,
    InventoryCharacterCreator characterCreator, InventoryLootBoxCreator lootBoxCreator, InventoryAlienCreator torkCreator,
    InventoryLootHelper inventoryLootHelper, VellGalaxyMapDatabase worldMapDB, GameProfileRequestFactory requestFactory) : ILootRewardRequester
{
    /// <summary>
    /// Adds to what the request already contains, so filling it twice with the same rewards would
    /// grant them twice. Null adds nothing.
    /// </summary>
    public void FillRequestFromPendingReward(GameProfileModificationRequest modificationRequest, PendingRewards? pendingRewards)
    {
        if (pendingRewards == null) return;
        foreach (var hero in pendingRewards.pendingCharacterRewards)
        {
            // The base id is the same for all copies of a hero, so each copy needs an instance id
            // to tell it apart.
            string id = characterCreator.GenerateUniqueCharacterInstanceID();
            modificationRequest.AddItem(new ProfileRequestItemAddCharacter(hero.characterBase.BaseID, id, hero.starTier, hero.level));
        }
        foreach (var alien in pendingRewards.pendingAlienRewards)
        {
            string id = torkCreator.GenerateUniqueAlienInstanceID();
            modificationRequest.AddItem(
                new ProfileRequestItemAddAlien(alien.AlienBase.BaseID, alien.ArchetypeId, id, alien.StarTier, alien.Level));
        }
        foreach (var loot in pendingRewards.pendingLootRewards)
        {
            string id = lootBoxCreator.GenerateUniqueLootInstanceID();
            modificationRequest.AddItem(new ProfileRequestItemAddLootBox(loot.lootBase.BaseID, id, loot.isReadyToOpen));
        }
        // Rounds up after multiplying: a multiplier of 1.5 turns 5 into 8, and a product above 0
        // never becomes 0.
        foreach (var (type, amount) in pendingRewards.pendingCurrencyRewards)
            modificationRequest.AddCurrencyDelta(type, (int)MathF.Ceiling(resourceMultiplier.GetCurrencyMultiplier(type) * amount));
    }

    /// <summary>
    /// Wraps each argument in a list of one. Either may be null, which RewardManager turns into
    /// empty rewards.
    /// </summary>
    public void RequestFromRewardInfo(GameProfileModificationRequest request, IFixedRewards? fixedReward, ILotteryRewards? lotteryReward) =>
        RequestFromRewardInfo(request, [fixedReward], [lotteryReward]);

    /// <summary>Returns false if there was nothing to draw from.</summary>
    public bool RequestFromRewardInfo(
        GameProfileModificationRequest request, IEnumerable<IFixedRewards?>? fixedRewards, IEnumerable<ILotteryRewards?>? lotteryRewards)
    {
        // The array makes the draws happen here, once. A lazy sequence would draw again each time
        // it is enumerated.
        PendingRewards[] drawnRewards =
        [
            .. (fixedRewards ?? []).Select(rewards => rewardManager.GetRewards(rewards, lotteryRewards: null)),
            .. (lotteryRewards ?? []).Select(rewards => rewardManager.GetRewards(fixedRewards: null, rewards)),
        ];
        // This counts the sources, not the rewards, so a source that is null or wins nothing still
        // leads to true.
        if (drawnRewards.Length == 0) return false;

        var pending = new PendingRewards();
        foreach (var rewards in drawnRewards) pending.AddPendingRewards(rewards);
        FillRequestFromPendingReward(request, pending);
        return true;
    }

    /// <summary>
    /// The caller decides whether the crystal leaves the inventory, but its opening is recorded in
    /// either case.
    /// </summary>
    public void RequestLootReward(GameProfileModificationRequest request, ILootInstance lootInstance, bool removeLootFromInventory)
    {
        RequestFromRewardInfo(request, lootInstance.FixedRewards, lootInstance.LotteryRewards);
        if (removeLootFromInventory) request.AddItem(new ProfileRequestItemRemoveLootBox(lootInstance.InstanceID));
        // The cast drops fractions, so 59.9 seconds become 59.
        int secondsRemaining = (int)inventoryLootHelper.GetTimerRemainingSeconds(lootInstance);
        request.AddItem(new ProfileRequestItemOpenLootBox(lootInstance.InstanceID, secondsRemaining));
    }

    /// <summary>The winning aliens gain experience, which increases with the level of the strongest loser.</summary>
    public GameProfileModificationRequest RequestCombatReward(
        ProfileModificationReason profileModificationReason, EncounterResult encounterResult, EncounterRewardInfo encounterRewardInfo)
    {
        // Stays at 1 if there are no losers. Losers of levels 4 and 9 give 9, whatever the levels
        // of the winners.
        int highestEnemyLevel = 1;
        foreach (var alien in encounterRewardInfo.Aliens)
            if (alien.DidWinBattle == false) highestEnemyLevel = Math.Max(highestEnemyLevel, alien.Level);
        // An alien whose DidWinBattle is null would count neither as a loser above nor as a
        // receiver here.
        var receivers = encounterRewardInfo.Aliens.Where(alien => alien.DidWinBattle == true).Select(alien => alien.InstanceId);
        return RequestCombatReward(
            profileModificationReason, encounterResult.Outcome, encounterResult.EncounterInstance, highestEnemyLevel, [.. receivers]);
    }

    /// <param name="torkInstanceIDs">The aliens that gain experience. Those that the player doesn't own are skipped.</param>
    public GameProfileModificationRequest RequestCombatReward(
        ProfileModificationReason profileModificationReason, EncounterOutcome encounterOutcome, IEncounterInstance encounterInstance,
        int highestEnemyLevel, string?[]? torkInstanceIDs)
    {
        var request = requestFactory.Create(profileModificationReason);
        // The outcome plays no part in this. It is only recorded with the map node below, if the
        // encounter has one.
        RequestFromRewardInfo(request, encounterInstance.FixedRewards, encounterInstance.LotteryRewards);

        var information = encounterInstance.RewardInformation;
        if (information.TryGetCompleteNode(out var node))
        {
            // If the galaxy isn't found, the expiry is null, but the result of the node is
            // recorded all the same.
            var expiry = worldMapDB.GetGalaxyForId(node.GalaxyId)?.ExpiryDate;
            request.AddItem(
                new ProfileRequestItemMapNodeEncounterResult(node.GalaxyId, node.ZoneId, node.NodeId, encounterOutcome, expiry));
        }
        foreach (var tag in information.userTagRewards ?? []) request.AddItem(new ProfileRequestItemSetUserTag(tag.ToString()));
        foreach (string? id in torkInstanceIDs ?? [])
            if (readableInventory.GetAlien(id) is { } alien) AddExperience(request, alien, encounterInstance.XPMultiplier, highestEnemyLevel);
        return request;
    }

    /// <summary>Grants the currency and experience of the won battle again, but none of its other rewards.</summary>
    public GameProfileModificationRequest RequestPostCombatAdWatchRequest(
        EncounterResult encounterResult, EncounterRewardInfo encounterRewardInfo, string adPlacementID, string adServerID)
    {
        // Serves only as a source and isn't returned. It includes a new draw, but drawn items, the
        // map node result and user tags stay behind in it.
        var battleRequest = RequestCombatReward(ProfileModificationReason.BattleWin, encounterResult, encounterRewardInfo);
        var request = requestFactory.Create(ProfileModificationReason.BattleAdWatch);
        request.AddItem(new ProfileRequestItemWatchedAd(adPlacementID, adServerID, finishedAd: true));
        foreach (var experience in battleRequest.Items.EnumerateAll<ProfileRequestItemAddAlienXP>()) request.AddItem(experience);
        // These amounts already include the multiplier, so they are copied directly. Going through
        // FillRequestFromPendingReward would multiply them a second time.
        foreach (var type in Enum.GetValues<CurrencyType>()) request.AddCurrencyDelta(type, battleRequest.GetCurrencyDelta(type));
        return request;
    }

    void AddExperience(GameProfileModificationRequest request, IInventoryAlienInstance alien, float multiplier, int highestEnemyLevel)
    {
        int level = alien.Progress.Level.Current;
        int gain = gameConstants.EconomyScriptable.GetEXPGain(level, highestEnemyLevel);
        // Rounds only once, after multiplying: 1.5 * 1 * 7 is 10.5 and gives 10. Unlike
        // currencies, experience loses its fraction, so a small gain can become 0, and then no
        // item is added.
        int experience = (int)(multiplier * resourceMultiplier.GetXPMultiplier() * gain);
        if (experience != 0) request.AddItem(new ProfileRequestItemAddAlienXP(alien.ItemInformation.InstanceID, experience));
    }
}
