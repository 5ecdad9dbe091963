using System.Reflection;
using System.Text.Json;

namespace Vell.Engine;

/// <summary>Lets files write a component or plain record as the value of a single field: "Self" instead of {"target": "Self"}.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class ShortFormAttribute(string field) : Attribute
{
    internal static ShortFormAttribute? Of(Type type) => type.GetCustomAttribute<ShortFormAttribute>(inherit: false);

    internal JsonElement InFull(JsonElement value) => JsonSerializer.SerializeToElement(new Dictionary<string, JsonElement> { [field] = value });
}
