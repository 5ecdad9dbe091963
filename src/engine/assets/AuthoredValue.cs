using System.Text.Json;

namespace Vell.Engine;

/// <summary>One JSON value of an authored file, for types that read themselves. A record is a JSON object, a list a JSON array.</summary>
public readonly struct AuthoredValue
{
    internal readonly JsonElement Json;
    internal readonly MemberReader Reader;

    internal AuthoredValue(JsonElement json, MemberReader reader) => (Json, Reader) = (json, reader);

    public Resources Resources => Reader.Resources;
    public bool IsText => Json.ValueKind == JsonValueKind.String;
    public bool IsNumber => Json.ValueKind == JsonValueKind.Number;
    public bool IsList => Json.ValueKind == JsonValueKind.Array;
    public bool IsRecord => Json.ValueKind == JsonValueKind.Object;
    public bool IsNull => Json.ValueKind == JsonValueKind.Null;

    /// <summary>The text of a string value.</summary>
    public string Text => IsText ? Json.GetString()! : throw ValueReaders.Expected("a text", this);

    /// <summary>Reads the value as another type.</summary>
    public T Read<T>() => (T)ValueReaders.Of(typeof(T))(this)!;

    /// <summary>Gets the value with this name from a record.</summary>
    public bool TryGet(string name, out AuthoredValue value)
    {
        bool found = Json.TryGetProperty(name, out var inner);
        value = found ? new(inner, Reader) : default;
        return found;
    }

    public IEnumerable<AuthoredValue> Items
    {
        get
        {
            var reader = Reader;
            return Json.EnumerateArray().Select(item => new AuthoredValue(item, reader));
        }
    }
}
