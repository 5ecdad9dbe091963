using System.Text.Json;

namespace Vell.Engine;

/// <summary>One value of an authored file, for types that read themselves.</summary>
public readonly struct AuthoredValue
{
    internal readonly JsonElement Json;
    internal readonly MemberReader File;

    internal AuthoredValue(JsonElement json, MemberReader file) => (Json, File) = (json, file);

    public Resources Resources => File.Resources;
    public bool IsText => Json.ValueKind == JsonValueKind.String;
    public bool IsNumber => Json.ValueKind == JsonValueKind.Number;
    public bool IsList => Json.ValueKind == JsonValueKind.Array;
    public bool IsRecord => Json.ValueKind == JsonValueKind.Object;
    public bool IsNull => Json.ValueKind == JsonValueKind.Null;

    /// <summary>The text of a string value.</summary>
    public string Text => IsText ? Json.GetString()! : throw new AuthoringException($"a text is expected, not {Json.GetRawText()}");

    /// <summary>Reads the value as another type.</summary>
    public T Read<T>() => (T)ValueReaders.Of(typeof(T))(this)!;

    /// <summary>Gets the value with this name from a record.</summary>
    public bool TryGet(string name, out AuthoredValue value)
    {
        bool found = Json.TryGetProperty(name, out var inner);
        value = found ? new(inner, File) : default;
        return found;
    }

    public IEnumerable<AuthoredValue> Items
    {
        get
        {
            var file = File;
            return Json.EnumerateArray().Select(item => new AuthoredValue(item, file));
        }
    }
}
