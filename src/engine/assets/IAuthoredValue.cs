namespace Vell.Engine;

/// <summary>A type that reads its own written form, where naming its fields one by one would not do.</summary>
public interface IAuthoredValue<TSelf> where TSelf : IAuthoredValue<TSelf>
{
    /// <summary>Throws a <see cref="FormatException"/> that says what was expected; the reader adds file and field.</summary>
    static abstract TSelf Read(in AuthoredValue value);
}

/// <summary>
/// Something loaded by path that is not written field by field: pictures, sounds, texts. It is loaded once for each world and path.
/// </summary>
public interface IResource<TSelf> where TSelf : class, IResource<TSelf>
{
    /// <summary>Null when there is none at this path.</summary>
    static abstract TSelf? Load(Resources resources, string path);
}

/// <summary>Told once everything authored is filled in, references included: after loading, and again on each copy.</summary>
public interface IAfterLoading
{
    void AfterLoading();
}
