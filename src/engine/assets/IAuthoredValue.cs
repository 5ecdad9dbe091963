namespace Vell.Engine;

/// <summary>Implemented by types that read their own written form, because a list of their fields wouldn't do.</summary>
public interface IAuthoredValue<TSelf> where TSelf : IAuthoredValue<TSelf>
{
    /// <summary>Throws a <see cref="FormatException"/> that says what was expected; the reader adds file and field.</summary>
    static abstract TSelf Read(in AuthoredValue value);
}

/// <summary>
/// Something that is loaded by path but not written field by field, such as a texture, sound or text. It is loaded once per world and path.
/// </summary>
public interface IResource<TSelf> where TSelf : class, IResource<TSelf>
{
    /// <summary>Returns null if there is none at this path.</summary>
    static abstract TSelf? Load(Resources resources, string path);
}

/// <summary>Notified once all authored values have been set, including references: after loading, and again on each copy.</summary>
public interface IAfterValuesSet
{
    void AfterValuesSet();
}
