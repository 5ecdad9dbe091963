namespace Kestra.Vantrel;

/// <summary>A currency of the game; the lower its priority, the earlier it is listed.</summary>
public class VirtualCurrencyDefinition(string id, int priority)
{
    public string Id { get; } = id;
    public int Priority { get; } = priority;
}

public readonly record struct VirtualCurrencyAmount(VirtualCurrencyDefinition CurrencyType, decimal Amount);

/// <summary>Knows the game's virtual currencies by their identifiers.</summary>
public class VirtualCurrencyDescriptionService
{
    readonly Dictionary<string, VirtualCurrencyDefinition> dict = [];

    /// <summary>Two definitions with the same identifier are an error.</summary>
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
