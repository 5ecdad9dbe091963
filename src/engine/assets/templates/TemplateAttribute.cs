using System.Reflection;

namespace Vell.Engine;

/// <summary>
/// Marks a static method of a static class that takes a <see cref="TemplateNode"/> and builds the template of this path. One method may
/// build several; <see cref="TemplateNode.TemplatePath"/> tells them apart.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

/// <summary>The builders of all templates made by code, found once.</summary>
static class TemplateBuilders
{
    static readonly Lazy<Dictionary<string, Action<TemplateNode>>> all = new(FindAll);

    public static IReadOnlyDictionary<string, Action<TemplateNode>> All => all.Value;

    static Dictionary<string, Action<TemplateNode>> FindAll()
    {
        var found = new Dictionary<string, Action<TemplateNode>>(StringComparer.Ordinal);
        foreach (var type in TypeNames.Assemblies.SelectMany(assembly => assembly.GetTypes()))
        {
            if (!(type.IsAbstract && type.IsSealed)) continue;
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                    if (!found.TryAdd(template.Path, method.CreateDelegate<Action<TemplateNode>>()))
                        throw new AuthoringException($"two builders make the template '{template.Path}'; the second is {type.Name}.{method.Name}");
        }
        return found;
    }
}
