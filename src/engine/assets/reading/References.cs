namespace Vell.Engine;

/// <summary>
/// Fields that hold something with a place of its own. They are written as its path; in a template also as the name or path of one of its
/// objects, with ":Class" to choose among its components. A template may also write what is meant in full: a component then stands beside
/// the one that refers to it, an object below it.
/// </summary>
static class References
{
    public static bool IsReference(Type type) => typeof(Asset).IsAssignableFrom(type) || IsEngineObject(type) || type == typeof(Template)
        || type.IsInterface || ValueReaders.Implements(type, typeof(IResource<>));

    public static ReadValue ReaderOf(Type type)
    {
        bool canBeInside = IsEngineObject(type) || type.IsInterface;
        bool isShown = IsEngineObject(type) || ValueReaders.Implements(type, typeof(IResource<>));
        var shortForm = ShortFormAttribute.Of(type);
        return (in value) =>
        {
            if (value.IsNull || isShown && value.Resources.HasOnlyData) return null;
            var template = canBeInside ? value.File.Template : null;
            if (!value.IsText && template != null) return ReadInFull(value, type, template);
            if (type.IsInterface && value.IsRecord) return ValueReaders.RecordReader(type)(value);
            string path = value.Text;
            if (template != null && FindInside(template.Root, path, type) is { } inside) return inside;
            if (value.Resources.ResolveReference(path, type) is { } found) return found;
            if (template != null && shortForm != null) return template.AddSiblingComponent(type, shortForm.InFull(value.Json));
            throw new AuthoringException($"there is no {type.Name} '{path}'");
        };
    }

    static bool IsEngineObject(Type type) => typeof(EngineObject).IsAssignableFrom(type);

    static object ReadInFull(in AuthoredValue value, Type type, TemplateReader template)
    {
        if (type == typeof(SceneObject)) return template.AddChildObject(value.Json);
        if (!value.IsRecord) throw ValueReaders.Expected($"a {type.Name} or the name of its object", value);
        if (type.IsInterface && value.Json.TryGetProperty("type", out var name) && TypeNames.Find(new AuthoredValue(name, value.File).Text, type) is var chosen
            && !typeof(Component).IsAssignableFrom(chosen)) return ValueReaders.RecordReader(type)(value)!;
        return template.AddSiblingComponent(type, value.Json);
    }

    static object? FindInside(SceneObject root, string text, Type type)
    {
        int colon = text.IndexOf(':');
        string path = colon < 0 ? text : text[..colon];
        if (FindObject(root, path) is not { } found) return null;
        var wanted = colon < 0 ? type : TypeNames.Find(text[(colon + 1)..], type);
        return (wanted == typeof(SceneObject) ? found : found.Get(wanted))
            ?? throw new AuthoringException($"the object '{path}' has no {wanted.Name}");
    }

    /// <summary>The root or the first object below it with this name, or the one at a path from the root.</summary>
    static SceneObject? FindObject(SceneObject at, string path)
    {
        if (at.Name == path) return at;
        if (at.Transform.Find(path) is { } direct) return direct.Object;
        for (int i = 0; i < at.Transform.ChildCount; i++)
            if (FindObject(at.Transform[i].Object, path) is { } found) return found;
        return null;
    }
}
