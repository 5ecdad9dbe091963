namespace Vell.Framework.Presentation;

/// <summary>Values by name that the segments of a sequence leave for later ones.</summary>
public class BlackBoard
{
    readonly Dictionary<string, object?> blackboardDict = [];

    public void Store(string key, object? item) => blackboardDict[key] = item;

    /// <summary>Fails when nothing was stored under the name, or something that is no <typeparamref name="T"/>.</summary>
    public T? Retrieve<T>(string id)
    {
        if (!blackboardDict.TryGetValue(id, out var stored))
            throw new KeyNotFoundException($"Blackboard: Tried to get nonexistant value of id: {id}");
        if (stored == null) return default;
        return IsSameOrSubclass(typeof(T), stored.GetType())
            ? (T)stored
            : throw new InvalidCastException($"Blackboard: Value is not a subclass of {typeof(T).FullName}");
    }

    public static bool IsSameOrSubclass(Type potentialBase, Type potentialDescendant) =>
        potentialDescendant == potentialBase || potentialDescendant.IsSubclassOf(potentialBase);
}
