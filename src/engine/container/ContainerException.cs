namespace Vell.Engine;

/// <summary>Thrown when an object can't be created or injected. The message names what is missing and the chain of requests that led there.</summary>
public sealed class ContainerException(string message) : Exception(message + RequestPath.Describe());

/// <summary>The classes that are being created on this thread, the outermost first.</summary>
static class RequestPath
{
    [ThreadStatic] static List<Type>? classes;

    public static void Push(Type type) => (classes ??= []).Add(type);
    public static void Pop() => classes!.RemoveAt(classes.Count - 1);

    public static string Describe() =>
        classes is not { Count: > 0 } ? "" : $"\nWhile creating: {string.Join(" > ", classes.Distinct().Select(type => type.Readable()))}";

    /// <summary>Returns the type's name as it is written in code.</summary>
    public static string Readable(this Type type)
    {
        if (type.IsArray) return type.GetElementType()!.Readable() + "[]";
        var name = type.IsNested && !type.IsGenericParameter ? $"{type.DeclaringType!.Name}.{type.Name}" : type.Name;
        if (!type.IsGenericType) return name;
        int tick = name.IndexOf('`');
        return $"{(tick < 0 ? name : name[..tick])}<{string.Join(", ", type.GetGenericArguments().Select(Readable))}>";
    }
}
