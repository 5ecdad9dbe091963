/*
 * Turns server responses into lists that a screen can show. The nested factory is the way in: it
 * first gathers what every response added, then moves what the responses removed from the
 * collected lists to the sold ones, and last drops currencies that came to nothing. The query
 * methods read the finished lists. The lists are public and mutable, so later changes to them show
 * up in the results of those queries.
 */
using Vell.Game.Profile;

namespace Vell.Game.Rewards;

/// <summary>The rewards from one or more server responses, added up for display.</summary>
public sealed class CollectedRewards
{
    public List<IInventoryCharacterInstance> collectedCharacterRewardItem = [];

    /// <summary>Rewards that the same responses also removed again, because the player got gems for a duplicate.</summary>
    public List<IInventoryCharacterInstance> soldCharacterRewardItem = [];
    public List<IInventoryAlienInstance> collectedTorkRewardItem = [];

    /// <inheritdoc cref="soldCharacterRewardItem"/>
    public List<IInventoryAlienInstance> soldTorkRewardItem = [];
    public List<ILootInstance> collectedLootRewardItem = [];

    /// <summary>The amount received minus the amount spent, with one entry for each type. Never contains 0.</summary>
    public List<Currency> collectedCurrencyReward = [];

    /// <summary>Always empty.</summary>
    public List<FixedItemReward> collectedItems = [];

    /// <summary>The experience gained, by the alien's instance id.</summary>
    public Dictionary<string, int> collectedXpRewards = [];

    /// <summary>
    /// Private, so that instances come from the nested factory, which can still reach this
    /// constructor and the private helpers below.
    /// </summary>
    CollectedRewards() { }

    /// <summary>Collects the rewards from responses. Recreates items that are no longer in the inventory.</summary>
    public sealed class Factory(
        IReadableInventory inventory, InventoryCharacterCreator characterCreator, InventoryAlienCreator alienCreator,
        InventoryLootBoxCreator lootBoxCreator)
    {
        /// <param name="currencyDeltas">Amounts that were given or taken in addition to the responses.</param>
        public CollectedRewards Create(IEnumerable<GameProfileModificationResponse> responses, IEnumerable<Currency>? currencyDeltas = null)
        {
            // Copied to an array because the responses are gone through twice, and a lazy sequence
            // would otherwise be evaluated twice.
            GameProfileModificationResponse[] allResponses = [.. responses];
            var rewards = new CollectedRewards();
            foreach (var currency in currencyDeltas ?? []) rewards.AddCurrency(currency.Type, currency.Amount);
            foreach (var response in allResponses) Collect(rewards, response);
            // Needs its own pass after everything is collected: a removal is then matched even if
            // the item was added by a later response.
            foreach (var response in allResponses) rewards.SeparateSold(response);
            // Collecting leaves an entry for each currency type, even an unchanged one. Amounts
            // can also cancel out: 50 received in one response and 50 spent in another add up to
            // 0. This must come after all additions.
            rewards.collectedCurrencyReward.RemoveAll(currency => currency.Amount == 0);
            return rewards;
        }

        void Collect(CollectedRewards rewards, GameProfileModificationResponse response)
        {
            foreach (var item in response.Items.EnumerateAll<ProfileResponseItemAddCharacter>())
            {
                // The instance in the inventory is preferred, so its level and tier are the ones
                // shown. An item that is neither owned nor can be recreated is left out.
                if (inventory.GetCharacter(item.InstanceID) is { } owned) rewards.collectedCharacterRewardItem.Add(owned);
                else if (characterCreator.TryCreateCharacterInstance(out var recreated, item)) rewards.collectedCharacterRewardItem.Add(recreated);
            }
            foreach (var item in response.Items.EnumerateAll<ProfileResponseItemAddAlien>())
            {
                if (inventory.GetAlien(item.InstanceID) is { } owned) rewards.collectedTorkRewardItem.Add(owned);
                else if (alienCreator.TryCreateAlienInstance(out var recreated, item)) rewards.collectedTorkRewardItem.Add(recreated);
            }
            foreach (var item in response.Items.EnumerateAll<ProfileResponseItemAddLootBox>())
            {
                if (inventory.GetLoot(item.InstanceID) is { } owned) rewards.collectedLootRewardItem.Add(owned);
                else if (lootBoxCreator.TryCreateLootBoxInstance(out var recreated, item)) rewards.collectedLootRewardItem.Add(recreated);
            }
            foreach (var type in Enum.GetValues<CurrencyType>()) rewards.AddCurrency(type, response.GetCurrencyDelta(type));
            // Gains for the same alien add up across responses: 100 and then 50 give 150. An alien
            // without an entry starts at 0.
            foreach (var item in response.Items.EnumerateAll<ProfileResponseItemAddAlienXP>())
                rewards.collectedXpRewards[item.InstanceID!] = rewards.collectedXpRewards.GetValueOrDefault(item.InstanceID!) + item.DeltaXP;
        }
    }

    /// <summary>Returns crystals, then heroes, then aliens. Sold items aren't included.</summary>
    public List<string> GetAllCollectedInstanceID() =>
    [
        .. collectedLootRewardItem.Select(crystal => crystal.InstanceID),
        .. collectedCharacterRewardItem.Select(hero => hero.ItemInformation.InstanceID),
        .. collectedTorkRewardItem.Select(alien => alien.ItemInformation.InstanceID),
    ];

    /// <summary>Returns the level and star tier of everything received, including sold items.</summary>
    public Dictionary<IUIItemResource, (int Level, int Tier)> GetLevelsAndTiers()
    {
        // Keyed by the base, not the instance, so of several rewards with the same base the last
        // one written counts. Sold items come after collected ones and therefore replace their
        // values.
        var levelsAndTiers = new Dictionary<IUIItemResource, (int Level, int Tier)>();
        // Crystals get level 0 and tier 0, since only heroes and aliens supply these values here.
        foreach (var crystal in collectedLootRewardItem) levelsAndTiers[crystal.LootBase] = default;
        foreach (var hero in collectedCharacterRewardItem.Concat(soldCharacterRewardItem))
            levelsAndTiers[hero.Representation.CharacterBase] = (hero.Progress.Level.Current, hero.Progress.StarTier.Current);
        foreach (var alien in collectedTorkRewardItem.Concat(soldTorkRewardItem))
            levelsAndTiers[alien.Representation.AlienBase] = (alien.Progress.Level.Current, alien.Progress.StarTier.Current);
        return levelsAndTiers;
    }

    void AddCurrency(CurrencyType type, int amount)
    {
        // Changes the amount of an entry that this class created itself, so the currencies passed
        // in as deltas stay as they were.
        if (collectedCurrencyReward.Find(currency => currency.Type == type) is { } total) total.Amount += amount;
        else collectedCurrencyReward.Add(new(type, amount));
    }

    void SeparateSold(GameProfileModificationResponse response)
    {
        // A removed hero that these responses didn't add matches nothing, so it isn't shown as
        // sold.
        foreach (var removed in response.Items.EnumerateAll<ProfileResponseItemRemoveCharacter>())
            Move(collectedCharacterRewardItem, soldCharacterRewardItem, hero => hero.ItemInformation.InstanceID == removed.InstanceID);
        foreach (var removed in response.Items.EnumerateAll<ProfileResponseItemRemoveAlien>())
            Move(collectedTorkRewardItem, soldTorkRewardItem, alien => alien.ItemInformation.InstanceID == removed.InstanceID);
    }

    static void Move<T>(List<T> collected, List<T> sold, Predicate<T> isSold)
    {
        // Copies before removing, since the matches could no longer be found afterwards. Both
        // lists keep their order.
        sold.AddRange(collected.FindAll(isSold));
        collected.RemoveAll(isSold);
    }
}
