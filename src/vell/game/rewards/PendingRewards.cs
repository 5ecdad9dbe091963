namespace Vell.Game.Rewards;

/// <summary>Rewards that were drawn, but not yet requested from the server.</summary>
public sealed class PendingRewards
{
    public List<CharacterTemplate> pendingCharacterRewards = [];
    public List<AlienTemplate> pendingAlienRewards = [];
    public List<LootTemplate> pendingLootRewards = [];

    /// <summary>Always empty: the heroes and aliens of sets are in the lists above.</summary>
    public List<SetTemplate> pendingSetRewards = [];
    public OrderedDictionary<CurrencyType, int> pendingCurrencyRewards = [];

    /// <summary>Only added up here. No request grants it.</summary>
    public int pendingXpReward;

    public void AddPendingRewards(PendingRewards other)
    {
        pendingCharacterRewards.AddRange(other.pendingCharacterRewards);
        pendingAlienRewards.AddRange(other.pendingAlienRewards);
        pendingLootRewards.AddRange(other.pendingLootRewards);
        pendingSetRewards.AddRange(other.pendingSetRewards);
        foreach (var (type, amount) in other.pendingCurrencyRewards) AddCurrency(type, amount);
        pendingXpReward += other.pendingXpReward;
    }

    public void AddCurrency(CurrencyType type, int amount) =>
        pendingCurrencyRewards[type] = pendingCurrencyRewards.GetValueOrDefault(type) + amount;
}
