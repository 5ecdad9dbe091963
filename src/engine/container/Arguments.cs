namespace Vell.Engine;

/// <summary>An extra argument whose type a plain value can't show, above all null.</summary>
public readonly record struct Argument(Type Type, object? Value)
{
    public static Argument Of<T>(T? value) => new(typeof(T), value);
}

/// <summary>
/// Extra arguments on their way into an object: each goes to the first place of a matching type, once. Lists are used again, so
/// <see cref="Return"/> them.
/// </summary>
sealed class Arguments
{
    [ThreadStatic] static Stack<Arguments>? free;

    public static readonly Arguments None = new();

    readonly List<Argument> items = [];

    public static Arguments Rent() => (free ??= []).Count > 0 ? free.Pop() : new();

    public static Arguments Rent(ReadOnlySpan<object?> values)
    {
        if (values.Length == 0) return None;
        var arguments = Rent();
        foreach (var value in values) arguments.Add(value);
        return arguments;
    }

    public int Count => items.Count;
    public Argument this[int index] => items[index];

    public Arguments Add<T>(T value)
    {
        items.Add(new(typeof(T), value));
        return this;
    }

    void Add(object? value)
    {
        if (value == null) throw new ArgumentException("A null argument has no type to match: pass Argument.Of<T>(null)");
        items.Add(value is Argument typed ? typed : new(value.GetType(), value));
    }

    public T Get<T>(int index) => (T)items[index].Value!;

    public bool TryTake(Type wanted, out object? value)
    {
        for (int i = 0; i < items.Count; i++)
        {
            value = items[i].Value;
            if (value == null ? !wanted.IsAssignableFrom(items[i].Type) : !wanted.IsInstanceOfType(value)) continue;
            items.RemoveAt(i);
            return true;
        }
        value = null;
        return false;
    }

    public void CheckAllTaken(Type by)
    {
        if (items.Count == 0) return;
        throw new ContainerException($"{by.Readable()} has no place for the extra argument of type {items[0].Type.Readable()}");
    }

    public void Return()
    {
        if (this == None) return;
        items.Clear();
        free!.Push(this);
    }
}
