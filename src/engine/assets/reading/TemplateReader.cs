using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// Reads the template in one file. It creates the objects and components first, then reads their values, which may refer to any of them. An
/// object is written as {"name", "active", "layer", "position", "rotation", "scale", "components": [...], "children": [...]}. A "type"
/// beside these is its first component, whose values follow at the same level. A child with {"copy": path} is a copy of another template;
/// its other keys change the copy or add to it.
/// </summary>
sealed class TemplateReader(MemberReader reader, SceneObject root)
{
    /// <summary>The "type" of a template whose root has no component of its own.</summary>
    public const string NoComponent = "ObjectTemplate";

    static readonly HashSet<string> objectKeys = ["type", "name", "active", "layer", "position", "rotation", "scale", "components", "children", "copy"];

    /// <summary>
    /// The components to read, cleared once all have been read. Inline values are written at the same level as those of the object.
    /// </summary>
    readonly List<(Component Component, JsonElement Values, bool IsInline, string JsonPath)> unreadComponents = [];

    public SceneObject Root { get; } = root;

    public void ReadObject(SceneObject target, JsonElement json, string jsonPath)
    {
        JsonElement? children;
        try
        {
            if (json.ValueKind != JsonValueKind.Object) throw ValueReaders.Expected("an object like { \"name\": ..., \"components\": [...] }", new(json, reader));
            if (json.TryGetProperty("type", out var type) && new AuthoredValue(type, reader).Text is not NoComponent and var name) Add(target, name, json, isInline: true, jsonPath);
            else
            {
                foreach (var key in json.EnumerateObject())
                    if (!objectKeys.Contains(key.Name)) throw new AuthoringException($"unknown field '{key.Name}'; an object has {string.Join(", ", objectKeys)}");
            }
            ReadObjectValues(target, json);
            if (GetList("components") is { } components) AddComponents(target, components, jsonPath);
            children = GetList("children");
        }
        catch (AuthoringException error)
        {
            error.PrependToField(jsonPath);
            throw;
        }
        if (children == null) return;
        int index = 0;
        foreach (var child in children.Value.EnumerateArray()) ReadChild(target, child, AuthoringException.Join(jsonPath, $"children[{index++}]"));

        JsonElement? GetList(string key)
        {
            if (!json.TryGetProperty(key, out var list)) return null;
            if (list.ValueKind == JsonValueKind.Array) return list;
            var error = ValueReaders.Expected($"a list of {key}", new(list, reader));
            error.PrependToField(key);
            throw error;
        }
    }

    /// <summary>Reads the values of all components. Values may create further components, which are read as well.</summary>
    public void ReadComponentValues()
    {
        for (int i = 0; i < unreadComponents.Count; i++)
        {
            var (component, values, isInline, jsonPath) = unreadComponents[i];
            int firstNewComponent = NextComponentIndex;
            try
            {
                reader.Owner = component.Object;
                reader.ReadMembers(component, values, skip: isInline ? objectKeys.Contains : static name => name is "type" or "enabled");
                PrependToErrorPaths(jsonPath, firstNewComponent);
            }
            catch (AuthoringException error)
            {
                error.PrependToField(jsonPath);
                throw;
            }
        }
        unreadComponents.Clear();
    }

    /// <summary>The index that the next created component gets, as the first index for <see cref="PrependToErrorPaths"/>.</summary>
    public int NextComponentIndex => unreadComponents.Count;

    /// <summary>
    /// Puts a part before the JSON paths of the unread components from an index on. The paths are for error messages; the innermost level of
    /// the file calls this first.
    /// </summary>
    public void PrependToErrorPaths(string part, int firstIndex)
    {
        for (int i = firstIndex; i < unreadComponents.Count; i++) unreadComponents[i] = unreadComponents[i] with { JsonPath = AuthoringException.Join(part, unreadComponents[i].JsonPath) };
    }

    /// <summary>Adds a component that is written as a value, on the object of the component that refers to it.</summary>
    public Component AddSiblingComponent(Type type, JsonElement values)
    {
        if (!type.IsAbstract && !values.TryGetProperty("type", out _)) return Add(reader.Owner!, type, values, isInline: false, "");
        return Add(reader.Owner!, TypeName(values), values, isInline: false, "");
    }

    /// <summary>
    /// Adds an object that is written as a value, below the component that refers to it. It may be written as a list of components or as
    /// one component.
    /// </summary>
    public SceneObject AddChildObject(JsonElement json)
    {
        var child = reader.Owner!.CreateChild("");
        if (json.ValueKind == JsonValueKind.Array) AddComponents(child, json, "");
        else ReadObject(child, json, "");
        if (child.Name.Length == 0) child.Name = child.Components.Count > 0 ? child.Components[0].GetType().Name : "Object";
        return child;
    }

    void ReadChild(SceneObject parent, JsonElement json, string jsonPath)
    {
        if (json.ValueKind == JsonValueKind.Object && json.TryGetProperty("copy", out var path))
        {
            SceneObject copy;
            try
            {
                string original = new AuthoredValue(path, reader).Text;
                copy = Copier.Copy(reader.Resources.TryLoad<SceneObject>(original) ?? throw new AuthoringException($"there is no template '{original}'"));
            }
            catch (AuthoringException error)
            {
                error.PrependToField(AuthoringException.Join(jsonPath, "copy"));
                throw;
            }
            copy.Transform.SetParent(parent.Transform, keepWorldPlace: false);
            ReadObject(copy, json, jsonPath);
            return;
        }
        ReadObject(parent.CreateChild("Object"), json, jsonPath);
    }

    void ReadObjectValues(SceneObject target, JsonElement json)
    {
        if (Read<string>("name") is { } name) target.Name = name;
        if (Read<bool?>("active") is { } active) target.SetActive(active);
        if (Read<Vector3?>("position") is { } position) target.Transform.LocalPosition = position;
        if (Read<Vector3?>("rotation") is { } rotation) target.Transform.LocalEulerAngles = rotation;
        if (Read<Vector3?>("scale") is { } scale) target.Transform.LocalScale = scale;
        if (Read<string>("layer") is { } layer)
            target.SetLayerOfTree(Layers.Find(layer) is var number and >= 0 ? number : throw new AuthoringException($"there is no layer '{layer}'"));

        T? Read<T>(string key)
        {
            if (!json.TryGetProperty(key, out var value)) return default;
            try
            {
                return new AuthoredValue(value, reader).Read<T>();
            }
            catch (AuthoringException error)
            {
                error.PrependToField(key);
                throw;
            }
        }
    }

    void AddComponents(SceneObject target, JsonElement list, string jsonPath)
    {
        int index = 0;
        foreach (var values in list.EnumerateArray())
        {
            string step = $"components[{index++}]";
            try
            {
                Add(target, TypeName(values), values, isInline: false, AuthoringException.Join(jsonPath, step));
            }
            catch (AuthoringException error)
            {
                error.PrependToField(step);
                throw;
            }
        }
    }

    string TypeName(JsonElement values) => values.ValueKind == JsonValueKind.Object && values.TryGetProperty("type", out var name)
        ? new AuthoredValue(name, reader).Text : throw ValueReaders.Expected("a component like { \"type\": ... }", new(values, reader));

    Component Add(SceneObject target, string name, JsonElement values, bool isInline, string jsonPath)
    {
        var type = TypeNames.Find(name, typeof(Component));
        if (typeof(Transform).IsAssignableFrom(type)) throw new AuthoringException($"each object already has a {name}: set the object's \"position\", \"rotation\" and \"scale\"");
        return Add(target, type, values, isInline, jsonPath);
    }

    Component Add(SceneObject target, Type type, JsonElement values, bool isInline, string jsonPath)
    {
        var component = (Component)ClassCopier.Of(type).Create();
        bool isEnabled = isInline || !values.TryGetProperty("enabled", out var enabled) || new AuthoredValue(enabled, reader).Read<bool>();
        target.AddInert(component, isEnabled);
        unreadComponents.Add((component, values, isInline, jsonPath));
        return component;
    }
}
