namespace Vell.Engine;

/// <summary>Something can't be made or filled; the message names what is missing and the path of requests that led there.</summary>
public sealed class ContainerException(string message) : Exception(message + RequestPath.Describe());

/// <summary>The classes being made on this thread, outermost first.</summary>
static class RequestPath
{
    [ThreadStatic] static List<Type>? classes;

    public static void Push(Type type) => (classes ??= []).Add(type);
    public static void Pop() => classes!.RemoveAt(classes.Count - 1);

    public static string Describe() =>
        classes is not { Count: > 0 } ? "" : $"\nThe path of requests: {string.Join(" > ", classes.Select(type => type.Readable()))}";

    /// <summary>The name as it is written in code.</summary>
    public static string Readable(this Type type)
    {
        if (type.IsArray) return type.GetElementType()!.Readable() + "[]";
        var name = type.IsNested && !type.IsGenericParameter ? $"{type.DeclaringType!.Name}.{type.Name}" : type.Name;
        if (!type.IsGenericType) return name;
        int tick = name.IndexOf('`');
        return $"{(tick < 0 ? name : name[..tick])}<{string.Join(", ", type.GetGenericArguments().Select(Readable))}>";
    }
}
