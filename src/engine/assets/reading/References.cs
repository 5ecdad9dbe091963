namespace Vell.Engine;

/// <summary>
/// Readers for fields that refer to other objects. These are written as their path; in a template also as the name or path of one of its
/// objects, with ":Class" to choose one of its components. A template may also contain the object itself instead of a reference: a
/// component is then added beside the one that refers to it, a scene object below it. A text that isn't the path of anything can be such a
/// component's short form (see <see cref="ShortFormAttribute"/>).
/// </summary>
static class References
{
    public static bool IsReference(Type type) => typeof(Asset).IsAssignableFrom(type) || IsEngineObject(type) || type == typeof(Template)
        || type.IsInterface || ValueReaders.Implements(type, typeof(IResource<>));

    public static ReadValue ReaderOf(Type type)
    {
        bool canBeInTemplate = IsEngineObject(type) || type.IsInterface;
        bool isForDisplay = IsEngineObject(type) || ValueReaders.Implements(type, typeof(IResource<>));
        var shortForm = ShortFormAttribute.Of(type);
        return (in value) =>
        {
            // Programs that display nothing only load data. For them, references to anything visible or audible stay null.
            if (value.IsNull || isForDisplay && value.Resources.LoadsOnlyData) return null;
            var template = canBeInTemplate ? value.Reader.Template : null;
            if (!value.IsText && template != null) return ReadContainedObject(value, type, template);
            if (type.IsInterface && value.IsRecord) return ValueReaders.DataClassReader(type)(value);
            string path = value.Text;
            if (template != null && FindInTemplate(template.Root, path, type) is { } innerObject) return innerObject;
            if (value.Resources.ResolveReference(path, type) is { } found) return found;
            if (template != null && shortForm != null) return template.AddSiblingComponent(type, shortForm.Expand(value.Json));
            throw MissingError(path, type, value.Resources, isInTemplate: template != null);
        };
    }

    /// <summary>Returns the error for a path that leads to no object of the type. It also says what is probably wrong with the path.</summary>
    public static AuthoringException MissingError(string path, Type type, Resources resources, bool isInTemplate = false)
    {
        return new($"there is no {type.Name} '{path}'{Explain()}");

        string Explain()
        {
            if (ValueReaders.Implements(type, typeof(IResource<>))) return "";
            if (resources.ResolveReference(path, typeof(object)) is { } other)
                return other is Template && IsEngineObject(type) ? ": that template has none" : $": its type is {other.GetType().Name}";
            if (resources.HasFile(path + ".json")) return ": its file has no \"type\"";
            if (path.StartsWith("Prefabs/", StringComparison.Ordinal)) return $": it needs a method with [Template(\"{path}\")]";
            if (path.Contains('/') && !path.StartsWith("content/", StringComparison.Ordinal) && !resources.HasFile(path)) return "";
            return isInTemplate ? ": write the name of an object in this template, or a path inside 'content' without extension" : ": write a path inside 'content', without extension";
        }
    }

    static bool IsEngineObject(Type type) => typeof(EngineObject).IsAssignableFrom(type);

    static object ReadContainedObject(in AuthoredValue value, Type type, TemplateReader template)
    {
        if (type == typeof(SceneObject)) return template.AddChildObject(value.Json);
        if (!value.IsRecord) throw ValueReaders.Expected($"a {type.Name} or the name of its object", value);
        if (type.IsInterface && value.Json.TryGetProperty("type", out var name) && TypeNames.Find(new AuthoredValue(name, value.Reader).Text, type) is var namedType
            && !typeof(Component).IsAssignableFrom(namedType)) return ValueReaders.DataClassReader(type)(value)!;
        return template.AddSiblingComponent(type, value.Json);
    }

    static object? FindInTemplate(SceneObject root, string text, Type type)
    {
        int colon = text.IndexOf(':');
        string path = colon < 0 ? text : text[..colon];
        if (FindObject(root, path) is not { } found) return null;
        var targetType = colon < 0 ? type : TypeNames.Find(text[(colon + 1)..], type);
        return (targetType == typeof(SceneObject) ? found : found.Get(targetType))
            ?? throw new AuthoringException($"the object '{path}' has no component {targetType.Name}");
    }

    /// <summary>Finds the root or the first object below it that has this name, or the object at a path from the root.</summary>
    static SceneObject? FindObject(SceneObject sceneObject, string path)
    {
        if (sceneObject.Name == path) return sceneObject;
        if (sceneObject.Transform.Find(path) is { } descendant) return descendant.Object;
        for (int i = 0; i < sceneObject.Transform.ChildCount; i++)
            if (FindObject(sceneObject.Transform[i].Object, path) is { } found) return found;
        return null;
    }
}
