namespace Vell.Arena;

/// <summary>Collects the currencies that scripted logic gives as rewards during a fight.</summary>
public sealed class CombatCurrencyRewardManager : VantrelInitializableBehaviour
{
    readonly Dictionary<CurrencyType, int> currencyRewardDictionary = [];

    /// <summary>Has an entry for every currency once the component is initialised.</summary>
    public IReadOnlyDictionary<CurrencyType, int> CurrencyRewardCollection => currencyRewardDictionary;

    public void AddReward(CurrencyType currencyType, int amount) =>
        currencyRewardDictionary[currencyType] = currencyRewardDictionary.GetValueOrDefault(currencyType) + amount;

    protected override void Initialized()
    {
        foreach (var type in Enum.GetValues<CurrencyType>()) currencyRewardDictionary.TryAdd(type, 0);
    }
}
