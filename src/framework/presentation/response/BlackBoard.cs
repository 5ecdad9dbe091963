namespace Vell.Framework.Presentation;

/// <summary>Named values that segments of a sequence store for later segments.</summary>
public class BlackBoard
{
    readonly Dictionary<string, object?> blackboardDict = [];

    public void Store(string key, object? item) => blackboardDict[key] = item;

    /// <summary>
    /// Throws an exception if there is no value with this name, or if <typeparamref name="T"/> is neither its class nor a base class. Interfaces
    /// aren't supported.
    /// </summary>
    public T? Retrieve<T>(string id)
    {
        if (!blackboardDict.TryGetValue(id, out var value))
            throw new KeyNotFoundException($"Blackboard: Tried to get nonexistant value of id: {id}");
        if (value == null) return default;
        return IsSameOrSubclass(typeof(T), value.GetType())
            ? (T)value
            : throw new InvalidCastException($"Blackboard: Value is not a subclass of {typeof(T).FullName}");
    }

    public static bool IsSameOrSubclass(Type potentialBase, Type potentialDescendant) =>
        potentialDescendant == potentialBase || potentialDescendant.IsSubclassOf(potentialBase);
}
