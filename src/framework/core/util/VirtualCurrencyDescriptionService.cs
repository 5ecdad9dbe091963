namespace Kestra.Vantrel;

/// <summary>A virtual currency of the game. Currencies with a lower priority value are listed first.</summary>
public class VirtualCurrencyDefinition(string id, int priority)
{
    public string Id { get; } = id;
    public int Priority { get; } = priority;
}

public readonly record struct VirtualCurrencyAmount(VirtualCurrencyDefinition CurrencyType, decimal Amount);

/// <summary>Provides the game's virtual currencies by ID.</summary>
public class VirtualCurrencyDescriptionService
{
    readonly Dictionary<string, VirtualCurrencyDefinition> dict = [];

    /// <summary>Throws if two definitions have the same ID.</summary>
    public VirtualCurrencyDescriptionService(IReadOnlyList<Config> definitions)
    {
        foreach (var definition in definitions) dict.Add(definition.Id, new(definition.Id, definition.Priority));
    }

    public IComparer<VirtualCurrencyDefinition> PriorityComparer { get; } = new CurrencyPriorityComparer();

    public VirtualCurrencyDefinition? GetCurrencyFromId(string id) => dict.GetValueOrDefault(id);

    public int Compare(VirtualCurrencyDefinition a, VirtualCurrencyDefinition b) => PriorityComparer.Compare(a, b);

    public class Config
    {
        public string Id = null!;
        public int Priority;
    }

    class CurrencyPriorityComparer : IComparer<VirtualCurrencyDefinition>
    {
        public int Compare(VirtualCurrencyDefinition? x, VirtualCurrencyDefinition? y) => x!.Priority.CompareTo(y!.Priority);
    }
}
