namespace Vell.Engine;

/// <summary>Implemented by types that read their JSON value themselves. Of all other types, the fields are set one by one.</summary>
public interface IAuthoredValue<TSelf> where TSelf : IAuthoredValue<TSelf>
{
    /// <summary>
    /// Reads the value. If it doesn't fit, throws a <see cref="FormatException"/> that says what was expected; the caller adds the file and the
    /// field to the message.
    /// </summary>
    static abstract TSelf Read(in AuthoredValue value);
}

/// <summary>
/// Something that is loaded by path but not written field by field, such as a texture, sound or text. It is loaded once per world and path.
/// </summary>
public interface IResource<TSelf> where TSelf : class, IResource<TSelf>
{
    /// <summary>Loads the object at a path. Null if there is none.</summary>
    static abstract TSelf? Load(Resources resources, string path);
}

/// <summary>Notified once all authored values have been set, including references: after loading, and again on each copy.</summary>
public interface IAfterValuesSet
{
    void AfterValuesSet();
}
