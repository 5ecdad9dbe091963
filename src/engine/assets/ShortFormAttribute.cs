using System.Reflection;
using System.Text.Json;

namespace Vell.Engine;

/// <summary>Lets files write a component or plain data object as the value of a single field: "Self" instead of {"target": "Self"}.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class ShortFormAttribute(string field) : Attribute
{
    internal static ShortFormAttribute? Of(Type type) => type.GetCustomAttribute<ShortFormAttribute>(inherit: false);

    /// <summary>Returns the long form of a value that is written in the short form.</summary>
    internal JsonElement Expand(JsonElement value) => JsonSerializer.SerializeToElement(new Dictionary<string, JsonElement> { [field] = value });
}
