namespace Vell.Engine;

/// <summary>An extra argument with an explicit type, for values whose type can't be told from the value, above all null.</summary>
public readonly record struct Argument(Type Type, object? Value)
{
    public static Argument Of<T>(T? value) => new(typeof(T), value);
}

/// <summary>
/// Extra arguments for creating or injecting an object. Each is used once, for the first parameter or member of a matching type. Instances
/// are pooled, so <see cref="Return"/> them.
/// </summary>
sealed class Arguments
{
    [ThreadStatic] static Stack<Arguments>? pool;

    public static readonly Arguments None = new();

    readonly List<Argument> items = [];

    public static Arguments Rent() => (pool ??= []).Count > 0 ? pool.Pop() : new();

    public static Arguments Rent(ReadOnlySpan<object?> values)
    {
        if (values.Length == 0) return None;
        var arguments = Rent();
        foreach (var value in values) arguments.AddWithOwnType(value);
        return arguments;
    }

    public int Count => items.Count;
    public Argument this[int index] => items[index];

    public Arguments Add<T>(T value)
    {
        items.Add(new(typeof(T), value));
        return this;
    }

    /// <summary>Adds a value under the type that it really has, or under the one that an <see cref="Argument"/> names.</summary>
    void AddWithOwnType(object? value)
    {
        if (value == null) throw new ArgumentException("A null argument has no type to match: pass Argument.Of<T>(null)");
        items.Add(value is Argument argument ? argument : new(value.GetType(), value));
    }

    public T Get<T>(int index) => (T)items[index].Value!;

    public bool TryTake(Type type, out object? value)
    {
        for (int i = 0; i < items.Count; i++)
        {
            value = items[i].Value;
            if (value == null ? !type.IsAssignableFrom(items[i].Type) : !type.IsInstanceOfType(value)) continue;
            items.RemoveAt(i);
            return true;
        }
        value = null;
        return false;
    }

    public void CheckAllTaken(Type receiver)
    {
        if (items.Count == 0) return;
        throw new ContainerException($"{receiver.Readable()} has no parameter or [Inject] member for the argument of type {items[0].Type.Readable()}");
    }

    public void Return()
    {
        if (this == None) return;
        items.Clear();
        pool!.Push(this);
    }
}
