/*
 * Turns fixed rewards and lotteries into PendingRewards, and finds the ids that a reward's tags
 * can give. The tag maps are filled from the database at construction and only read afterwards,
 * and previews and draws both go through them. GetRewards converts the fixed rewards first and
 * then adds the result of each draw. A draw builds a pool from what fits in the inventory, lets
 * GetWinningRewardIndex choose a reward by chance, and lets Pick choose an item by that reward's
 * tags. Sets are unpacked into fixed rewards, so they end up in GetFixedRewards as well.
 */
using System.Globalization;

namespace Vell.Game.Rewards;

/// <summary>
/// Draws the rewards of battles, crystals and gifts. It doesn't change the profile: the results still have to be requested from the server.
/// A "set" is a hero and an alien that are granted together.
/// </summary>
public sealed partial class RewardManager(IReadableInventory inventory, VellScriptableDatabase database, GameConstantsScriptable constants)
{
    /// <summary>
    /// Leads from a tag to the ids of the items that carry it, as do the three maps below. They are
    /// filled once, so an item or tag that enters the database later isn't found by this manager.
    /// </summary>
    readonly Dictionary<CharacterRewardTag, List<string>> characterRewardMap = ByTag(database.AllCharacterBaseList, hero => hero.RewardTag);
    readonly Dictionary<AlienRewardTag, List<string>> alienRewardMap = ByTag(database.AllAlienBaseList, alien => alien.RewardTag);
    readonly Dictionary<LootRewardTags, List<string>> lootRewardMap = ByTag(database.AllLootBaseList, loot => loot.RewardTag);
    readonly Dictionary<SetRewardTag, List<string>> setRewardMap = ByTag(database.AllSetBaseList, set => set.RewardTag);

    /// <summary>
    /// Asks the current world for its source at each use instead of storing it, so that a manager
    /// that outlives a world doesn't keep drawing from the old one.
    /// </summary>
    static RandomSource Random => World.Current.Random;

    /// <summary>Returns all fixed rewards, and the results of as many draws as the lottery specifies.</summary>
    public PendingRewards GetRewards(IFixedRewards? fixedRewards, ILotteryRewards? lotteryRewards)
    {
        // Without fixed rewards this is empty rather than null, so the draws below can be added to
        // it in either case.
        var rewards = GetFixedRewards(fixedRewards);
        if (lotteryRewards == null) return rewards;

        // The maximum itself is excluded, unless it equals the minimum.
        int draws = Random.Range(lotteryRewards.MinRoll, lotteryRewards.MaxRoll);
        Snitch.Log($"RewardManager: PeekAtRewards: Number of rolls for lotteryRewards: {draws}");
        // A MinRoll of 1 and a MaxRoll of 3 give one or two draws, while 2 and 2 give two.
        for (int i = 0; i < draws; i++) rewards.AddPendingRewards(LotteryDrawFromPossibleRewards(lotteryRewards));
        return rewards;
    }

    /// <summary>Skips unknown ids and logs an error for each.</summary>
    public PendingRewards GetFixedRewards(IFixedRewards? fixedRewards)
    {
        var rewards = new PendingRewards();
        if (fixedRewards == null) return rewards;

        foreach (var reward in fixedRewards.FixedCharacterRewards)
        {
            // With a maximum of 50, a level of 60 becomes 50 and a level of -1 becomes 0.
            int level = Math.Clamp(reward.level, 0, constants.MaxCharacterLevel);
            Grant("Character", reward.characterId, reward.number, database.GetCharacterBase(reward.characterId),
                hero => rewards.pendingCharacterRewards.Add(new(hero, level, reward.starTier)));
        }
        foreach (var reward in fixedRewards.FixedAlienRewards)
        {
            // The invariant culture keeps the text independent of the device's language, and
            // GetAlienRewardInfo formats drawn archetypes in the same way.
            string archetype = reward.archetypeId.ToString(CultureInfo.InvariantCulture);
            Grant("Alien", reward.alienId, reward.number, database.GetAlienBase(reward.alienId),
                alien => rewards.pendingAlienRewards.Add(new(alien, reward.starTier, reward.level, archetype)));
        }
        foreach (var reward in fixedRewards.FixedLootRewards)
        {
            // One flag covers all crystals of these fixed rewards, whereas GetLootRewardInfo
            // always passes false.
            Grant("loot", reward.lootID, reward.number, database.GetLootBase(reward.lootID),
                loot => rewards.pendingLootRewards.Add(new(loot, fixedRewards.IsLootReadyToOpen)));
        }
        foreach (var reward in fixedRewards.FixedSetRewards)
        {
            // Converts the set's own rewards with this same method, once for each copy, so the
            // level limit, currencies and experience apply to them too. The rewards of a set must
            // not contain the set itself, or the calls would never end.
            Grant("set", reward.setID, reward.number, database.GetSetBase(reward.setID),
                set => rewards.AddPendingRewards(GetFixedRewards(set.GetRewards(reward.starTier, reward.level))));
        }
        foreach (var currency in fixedRewards.CurrencyRewards) rewards.AddCurrency(currency.Type, currency.Amount);
        // Adding keeps any experience that the sets above have brought in.
        rewards.pendingXpReward += fixedRewards.XPReward;
        return rewards;
    }

    /// <summary>Draws once. Rewards for which the player has no room are excluded.</summary>
    public PendingRewards LotteryDrawFromPossibleRewards(ILotteryRewards? lotteryRewards)
    {
        var rewards = new PendingRewards();
        if (lotteryRewards == null) return rewards;
        // Leaving out a reward changes the odds of the others. If one of two rewards with a chance
        // of .5 is left out, the other still wins only half of the draws. With 2 and 3 instead,
        // the remaining one wins every time, because the total stays above 1.
        var pool = GetPool(lotteryRewards);
        int winnerIndex = GetWinningRewardIndex(pool);
        // An index of -1 becomes null, which matches none of the cases, so the result stays empty.
        switch (winnerIndex < 0 ? null : pool[winnerIndex])
        {
            case LotteryAlienReward reward:
                // If no item matches the tags of the winner, the draw ends with an empty result.
                // No other reward is drawn in its place.
                if (GetAlienRewardInfo(reward.alienRewardTags, reward.starTier, reward.level) is not { } alien) break;
                rewards.pendingAlienRewards.Add(alien);
                LogDrawn("Alien", alien.AlienBase.BaseID);
                break;
            case LotteryCharacterReward reward:
                if (GetCharacterRewardInfo(reward.characterRewardTags, reward.starTier, reward.level) is not { } hero) break;
                rewards.pendingCharacterRewards.Add(hero);
                LogDrawn("Character", hero.characterBase.BaseID);
                break;
            case LotteryLootReward reward:
                if (GetLootRewardInfo(reward.lootRewardTags) is not { } loot) break;
                rewards.pendingLootRewards.Add(loot);
                LogDrawn("Loot", loot.lootBase.BaseID);
                break;
            case LotterySetReward reward:
                if (GetSetRewardInfo(reward.setRewardTags) is not { } set) break;
                // The set itself doesn't become a pending reward, only what it contains. The tier
                // and level come from the lottery reward, not from the set.
                rewards.AddPendingRewards(GetFixedRewards(set.setBase.GetRewards(reward.starTier, reward.level)));
                LogDrawn("Set", set.setBase.BaseID);
                break;
        }
        return rewards;
    }

    /// <summary>Returns -1 if nothing was won, which happens if the chances add up to less than 1.</summary>
    public int GetWinningRewardIndex(IReadOnlyList<ILotteryReward> pool)
    {
        // Adds up the chances in the same order as the loop below, so that a rounding error can't put the highest draw behind the last reward.
        float total = 0;
        foreach (var reward in pool) total += reward.PercentChance;
        // Up to a total of 1, the chances are probabilities, and the rest is the chance of winning
        // nothing: .2 and .3 leave .5. Above 1, they are weights: 1 and 3 make the draw range from
        // 0 to 4, so the second reward wins about three times in four.
        float draw = Random.Range(0, Math.Max(1, total)), sum = 0;
        bool isWeighted = total > 1;
        string weighted = isWeighted ? "weighted " : "";
        HighlightedLog(isWeighted ? "orange" : "yellow", $"{weighted}rollresult: {draw}");
        int winnerIndex = -1;
        // Continues after the winner, so that testers see all chances in the log.
        for (int i = 0; i < pool.Count; i++)
        {
            sum += pool[i].PercentChance;
            HighlightedLog("white", $"{weighted}rollResult: {draw} reward percentchance: {pool[i].PercentChance} runningPercentChance: {sum}");
            // The first reward whose running sum reaches the draw wins. With .2 and .3, a draw of
            // .4 is above .2 but not above .5, so index 1 wins, and a draw of .8 wins nothing.
            if (winnerIndex < 0 && draw <= sum) winnerIndex = i;
        }
        return winnerIndex;
    }

    /// <summary>Logs a coloured line for testers.</summary>
    public static void HighlightedLog(string color, string message) => Snitch.LogColor(color, "RewardManager: " + message);

    /// <summary>Draws one of the heroes with the tags. Null if there are none.</summary>
    public CharacterTemplate? GetCharacterRewardInfo(IReadOnlyList<CharacterRewardTag> tags, int starTier, int level) =>
        Pick("character", tags, characterRewardMap) is { } id ? new(database.GetCharacterBase(id)!, level, starTier) : null;

    /// <summary>Also draws the alien's archetype.</summary>
    public AlienTemplate? GetAlienRewardInfo(IReadOnlyList<AlienRewardTag> tags, int starTier, int level)
    {
        if (Pick("alien", tags, alienRewardMap) is not { } id) return null;
        var alien = database.GetAlienBase(id)!;
        // The number lies between 0 and ArchetypeCount - 1. Fixed rewards state their archetype
        // instead of drawing it.
        return new(alien, starTier, level, Random.Range(0, alien.ArchetypeCount).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Null if no crystal matches the tags.
    /// </summary>
    public LootTemplate? GetLootRewardInfo(IReadOnlyList<LootRewardTags> tags) =>
        Pick("loot", tags, lootRewardMap) is { } id ? new(database.GetLootBase(id)!, isReadyToOpen: false) : null;

    /// <summary>
    /// Chooses only the set. The caller has to unpack it with GetRewards, because the tier and
    /// level aren't known here.
    /// </summary>
    public SetTemplate? GetSetRewardInfo(IReadOnlyList<SetRewardTag> tags) =>
        Pick("set", tags, setRewardMap) is { } id ? new(database.GetSetBase(id)!) : null;

    /// <inheritdoc cref="Vet"/>
    public List<string> GetVettedCharactersFromTags(IReadOnlyList<CharacterRewardTag> tags) => Vet(tags, characterRewardMap);

    /// <inheritdoc cref="Vet"/>
    public List<string> GetVettedAliensFromTags(IReadOnlyList<AlienRewardTag> tags) => Vet(tags, alienRewardMap);

    /// <inheritdoc cref="Vet"/>
    public List<string> GetVettedLootsFromTags(IReadOnlyList<LootRewardTags> tags) => Vet(tags, lootRewardMap);

    /// <inheritdoc cref="Vet"/>
    public List<string> GetVettedSetsFromTags(IReadOnlyList<SetRewardTag> tags) => Vet(tags, setRewardMap);

    /// <summary>
    /// The fixed order of the kinds decides which draws belong to which reward, but not how likely
    /// each reward is. If there is no room for anything, the pool is empty and
    /// GetWinningRewardIndex returns -1.
    /// </summary>
    List<ILotteryReward> GetPool(ILotteryRewards lottery)
    {
        var pool = new List<ILotteryReward>();
        bool hasRoomForHeroes = !inventory.IsCharacterInventoryFull(), hasRoomForAliens = !inventory.IsAlienInventoryFull();
        if (hasRoomForHeroes) pool.AddRange(lottery.LotteryCharacterRewards);
        if (hasRoomForAliens) pool.AddRange(lottery.LotteryAlienRewards);
        if (!inventory.IsLootInventoryFull()) pool.AddRange(lottery.LotteryLootRewards);
        // A set grants both a hero and an alien, so room for one of them isn't enough.
        if (hasRoomForHeroes && hasRoomForAliens) pool.AddRange(lottery.LotterySetRewards);
        return pool;
    }

    /// <summary>
    /// Calls add once for each copy, so that each becomes an entry of its own. A number of 0 or
    /// less does nothing, and an unknown id logs one error per copy. The error text depends on the
    /// exact spelling of the kind, including its case.
    /// </summary>
    static void Grant<TBase>(string kind, string id, int number, TBase? item, Action<TBase> add) where TBase : class
    {
        for (int i = 0; i < number; i++)
        {
            if (item != null)
            {
                add(item);
                HighlightedLog("lime", $"Pending Fixed {kind} Reward Added: {id}");
            }
            else Snitch.LogError($"Could not reward {kind.ToLowerInvariant()} with id '{id}' because {(kind is "loot" or "set" ? kind : "id")} was not found in database");
        }
    }

    static void LogDrawn(string kind, string id) => HighlightedLog("cyan", $"Pending Lottery {kind} Reward Added: {id}");

    /// <summary>
    /// Each id that Vet returns is equally likely, so with 4 ids each has a chance of one in four.
    /// Null if there are no tags or no id matches them.
    /// </summary>
    static string? Pick<TTag>(string kind, IReadOnlyList<TTag> tags, Dictionary<TTag, List<string>> map) where TTag : struct, Enum
    {
        if (tags.Count == 0) Snitch.LogWarning($"RewardManager: Missing {kind} reward tags. Check fixed/lottery reward values");
        var vetted = Vet(tags, map);
        if (vetted.Count == 0) return null;
        int index = Random.Range(0, vetted.Count);
        Snitch.Log($"Reward Manager: Get{char.ToUpperInvariant(kind[0])}{kind[1..]}RewardInfo: rollResult: {index} {kind}sCount: {vetted.Count}");
        return vetted[index];
    }

    /// <summary>Returns the ids that have all of the tags. When no id is left, the search starts again with the next tag.</summary>
    static List<string> Vet<TTag>(IReadOnlyList<TTag> tags, Dictionary<TTag, List<string>> map) where TTag : struct, Enum
    {
        List<string> vetted = [];
        foreach (var tag in tags)
        {
            // A tag that no item carries counts as an empty list.
            var taggedIds = map.GetValueOrDefault(tag) ?? [];
            // If the first tag has x and y and the second has y and z, y is left. If the second
            // has only z, nothing is left, and a third tag with w gives w, so the order of the
            // tags matters. The list is copied because callers receive the result and must not be
            // able to change the map through it.
            vetted = vetted.Count == 0 ? [.. taggedIds] : [.. vetted.Intersect(taggedIds)];
        }
        return vetted;
    }

    /// <summary>
    /// Enters an item under each of its tags, so an id can be in several lists. An item without
    /// tags is in none, and no draw by tags can find it.
    /// </summary>
    static Dictionary<TTag, List<string>> ByTag<TTag, TBase>(
        IReadOnlyDictionary<string, TBase> bases, Func<TBase, IReadOnlyList<TTag>> getTags) where TTag : struct, Enum
    {
        var map = new Dictionary<TTag, List<string>>();
        foreach (var (id, item) in bases)
        {
            foreach (var tag in getTags(item))
            {
                if (!map.TryGetValue(tag, out var taggedIds)) map[tag] = taggedIds = [];
                taggedIds.Add(id);
            }
        }
        return map;
    }
}
