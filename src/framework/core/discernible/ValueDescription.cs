namespace Kestra.Vantrel.Util;

// Not used by the game: all types in this file.

/// <summary>A text that raises an event when it changes.</summary>
public interface IDescriptionSource
{
    string Description { get; }

    /// <summary>Raised with the new text.</summary>
    event Action<string>? OnUpdate;
}

/// <summary>Describes a value as text.</summary>
public class ValueDescription<T> : IDescriptionSource
{
    static readonly Func<T, string> DefaultFormatter = value => value?.ToString() ?? "";

    readonly Func<T, string> formatter;
    T value;

    public ValueDescription(T baseValue, Func<T, string>? formatter = null)
    {
        this.formatter = formatter ?? DefaultFormatter;
        value = baseValue;
        Description = this.formatter(baseValue);
    }

    public event Action<string>? OnUpdate;
    public string Description { get; private set; }

    /// <summary>Returns whether the value has changed.</summary>
    public bool Update(T newValue)
    {
        if (EqualityComparer<T>.Default.Equals(value, newValue)) return false;
        value = newValue;
        Description = formatter(newValue);
        OnUpdate?.Invoke(Description);
        return true;
    }
}

/// <summary>Describes a pair of values as text.</summary>
public class ValueDescription<TFirst, TSecond>(TFirst value, TSecond value2, Func<TFirst, TSecond, string> formatter) : IDescriptionSource
    where TFirst : IComparable<TFirst>
    where TSecond : IComparable<TSecond>
{
    TFirst value = value;
    TSecond value2 = value2;

    public event Action<string>? OnUpdate;
    public string Description { get; private set; } = formatter(value, value2);

    /// <summary>Returns whether at least one of the values has changed.</summary>
    public bool Update(TFirst newValue, TSecond newValue2)
    {
        if (value.CompareTo(newValue) == 0 && value2.CompareTo(newValue2) == 0) return false;
        (value, value2) = (newValue, newValue2);
        Description = formatter(newValue, newValue2);
        OnUpdate?.Invoke(Description);
        return true;
    }
}
