namespace Vell.Engine;

/// <summary>Fields that hold something with a place of its own: they are written as its path.</summary>
static class References
{
    public static bool IsReference(Type type) =>
        typeof(Asset).IsAssignableFrom(type) || typeof(EngineObject).IsAssignableFrom(type) || type == typeof(Template) || type.IsInterface || ValueReaders.Implements(type, typeof(IResource<>));

    public static ReadValue ReaderOf(Type type) => (in value) =>
    {
        if (value.IsNull) return null;
        if (type.IsInterface && value.IsRecord) return ValueReaders.RecordReader(type)(value);
        return value.Resources.Refer(value.Text, type) ?? throw new AuthoringException($"there is no {type.Name} '{value.Text}'");
    };
}
