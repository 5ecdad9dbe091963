using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// Reads the template of one file: first its objects and components, then their values, which may refer to any of them. An object is
/// written as {"name", "active", "layer", "position", "rotation", "scale", "components": [...], "children": [...]}; "type" beside these
/// is its first component, with its values. {"copy": path} is a copy of another template.
/// </summary>
sealed class TemplateReader(FileReader file, SceneObject root)
{
    /// <summary>The "type" of a template whose root has no component of its own.</summary>
    public const string NoComponent = "ObjectTemplate";

    static readonly HashSet<string> objectKeys = ["type", "name", "active", "layer", "position", "rotation", "scale", "components", "children", "copy"];

    readonly List<(Component Component, JsonElement Values, bool IsInline, string Place)> unfilled = [];

    public SceneObject Root { get; } = root;

    public void ReadObject(SceneObject made, JsonElement json, string place)
    {
        try
        {
            if (json.ValueKind != JsonValueKind.Object) throw ValueReaders.Expected("an object of the template", new(json, file));
            if (json.TryGetProperty("type", out var type) && new AuthoredValue(type, file).Text is not NoComponent and var name) Add(made, name, json, isInline: true, place);
            else
            {
                foreach (var key in json.EnumerateObject())
                    if (!objectKeys.Contains(key.Name)) throw new AuthoringException($"an object has no '{key.Name}'");
            }
            ReadObjectValues(made, json);
            if (json.TryGetProperty("components", out var components)) AddComponents(made, components, place);
            if (json.TryGetProperty("children", out var list) && list.ValueKind != JsonValueKind.Array)
                throw ValueReaders.Expected("a list of children", new(list, file));
        }
        catch (AuthoringException slip)
        {
            slip.PrependStep(place);
            throw;
        }
        if (!json.TryGetProperty("children", out var children)) return;
        int index = 0;
        foreach (var child in children.EnumerateArray()) ReadChild(made, child, Step(place, $"children[{index++}]"));
    }

    /// <summary>Values may make further components, which are filled as well.</summary>
    public void FillComponents()
    {
        for (int i = 0; i < unfilled.Count; i++)
        {
            var (component, values, isInline, place) = unfilled[i];
            int begun = UnfilledCount;
            try
            {
                file.Owner = component.Object;
                file.Fill(component, values, skip: isInline ? objectKeys.Contains : static name => name is "type" or "enabled");
                PrependStep(place, begun);
            }
            catch (AuthoringException slip)
            {
                slip.PrependStep(place);
                throw;
            }
        }
        unfilled.Clear();
    }

    /// <summary>The number of components whose values haven't been read yet.</summary>
    public int UnfilledCount => unfilled.Count;

    /// <summary>Puts a step before the paths of the components added since then, for error messages. Called from the innermost level outwards.</summary>
    public void PrependStep(string step, int since)
    {
        for (int i = since; i < unfilled.Count; i++) unfilled[i] = unfilled[i] with { Place = AuthoringException.Join(step, unfilled[i].Place) };
    }

    /// <summary>A component beside the one whose value it is.</summary>
    public Component AddSiblingComponent(Type type, JsonElement values)
    {
        if (!type.IsAbstract && !values.TryGetProperty("type", out _)) return Add(file.Owner!, type, values, isInline: false, "");
        return Add(file.Owner!, TypeName(values), values, isInline: false, "");
    }

    /// <summary>An object below the component whose value it is, written as its list of components or as one component.</summary>
    public SceneObject AddChildObject(JsonElement json)
    {
        var child = file.Owner!.CreateChild("");
        if (json.ValueKind == JsonValueKind.Array) AddComponents(child, json, "");
        else ReadObject(child, json, "");
        if (child.Name.Length == 0) child.Name = child.Components.Count > 0 ? child.Components[0].GetType().Name : "Object";
        return child;
    }

    void ReadChild(SceneObject parent, JsonElement json, string place)
    {
        if (json.ValueKind == JsonValueKind.Object && json.TryGetProperty("copy", out var path))
        {
            SceneObject copy;
            try
            {
                string original = new AuthoredValue(path, file).Text;
                copy = Copier.Copy(file.Resources.TryLoad<SceneObject>(original) ?? throw new AuthoringException($"there is no template '{original}'"));
            }
            catch (AuthoringException slip)
            {
                slip.PrependStep(Step(place, "copy"));
                throw;
            }
            copy.Transform.SetParent(parent.Transform, keepWorldPlace: false);
            ReadObject(copy, json, place);
            return;
        }
        ReadObject(parent.CreateChild("Object"), json, place);
    }

    void ReadObjectValues(SceneObject made, JsonElement json)
    {
        if (Read<string>("name") is { } name) made.Name = name;
        if (Read<bool?>("active") is { } active) made.SetActive(active);
        if (Read<Vector3?>("position") is { } position) made.Transform.LocalPosition = position;
        if (Read<Vector3?>("rotation") is { } rotation) made.Transform.LocalEulerAngles = rotation;
        if (Read<Vector3?>("scale") is { } scale) made.Transform.LocalScale = scale;
        if (Read<string>("layer") is { } layer)
            made.SetLayerOfTree(Layers.Find(layer) is var number and >= 0 ? number : throw new AuthoringException($"there is no layer '{layer}'"));

        T? Read<T>(string key)
        {
            if (!json.TryGetProperty(key, out var value)) return default;
            try
            {
                return new AuthoredValue(value, file).Read<T>();
            }
            catch (AuthoringException slip)
            {
                slip.PrependStep(key);
                throw;
            }
        }
    }

    void AddComponents(SceneObject to, JsonElement list, string place)
    {
        if (list.ValueKind != JsonValueKind.Array) throw ValueReaders.Expected("a list of components", new(list, file));
        int index = 0;
        foreach (var values in list.EnumerateArray())
        {
            string own = $"components[{index++}]";
            try
            {
                Add(to, TypeName(values), values, isInline: false, Step(place, own));
            }
            catch (AuthoringException slip)
            {
                slip.PrependStep(own);
                throw;
            }
        }
    }

    string TypeName(JsonElement values) => values.ValueKind == JsonValueKind.Object && values.TryGetProperty("type", out var name)
        ? new AuthoredValue(name, file).Text : throw new AuthoringException("a component needs its \"type\"");

    Component Add(SceneObject to, string name, JsonElement values, bool isInline, string place)
    {
        var type = TypeNames.Find(name, typeof(Component));
        if (typeof(Transform).IsAssignableFrom(type)) throw new AuthoringException($"each object has its {name} already");
        return Add(to, type, values, isInline, place);
    }

    Component Add(SceneObject to, Type type, JsonElement values, bool isInline, string place)
    {
        var component = (Component)ClassCopier.Of(type).Create();
        bool isEnabled = isInline || !values.TryGetProperty("enabled", out var enabled) || new AuthoredValue(enabled, file).Read<bool>();
        to.AddInert(component, isEnabled);
        unfilled.Add((component, values, isInline, place));
        return component;
    }

    static string Step(string place, string next) => place.Length > 0 ? $"{place}.{next}" : next;
}
