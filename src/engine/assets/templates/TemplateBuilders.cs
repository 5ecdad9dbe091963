using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vell.Engine;

/// <summary>The builders of all templates made by code, found once.</summary>
static class TemplateBuilders
{
    const string AnyName = "/*";

    static readonly Lazy<Dictionary<string, Action<TemplateNode>>> all = new(FindAll);

    /// <summary>The paths of single templates.</summary>
    public static IEnumerable<string> Paths => all.Value.Keys.Where(static path => !path.EndsWith(AnyName, StringComparison.Ordinal));

    public static Action<TemplateNode>? Find(string path) =>
        all.Value.TryGetValue(path, out var build) || all.Value.TryGetValue(path[..Math.Max(path.LastIndexOf('/'), 0)] + AnyName, out build) ? build : null;

    static Dictionary<string, Action<TemplateNode>> FindAll()
    {
        var found = new Dictionary<string, Action<TemplateNode>>(StringComparer.Ordinal);
        foreach (var method in TypeNames.Assemblies.SelectMany(FindMethods).Distinct())
            foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                if (!found.TryAdd(template.Path, method.CreateDelegate<Action<TemplateNode>>()))
                    throw new AuthoringException($"two builders make the template '{template.Path}'; the second is {method.DeclaringType!.Name}.{method.Name}");
        return found;
    }

    /// <summary>Only the marked methods are loaded; asking every method of the program would hold up the start.</summary>
    static IEnumerable<MethodInfo> FindMethods(Assembly assembly)
    {
        var tables = TypeNames.GetMetadataReader(assembly);
        var marks = new Dictionary<EntityHandle, bool>();
        foreach (var handle in tables.CustomAttributes)
        {
            var attribute = tables.GetCustomAttribute(handle);
            if (attribute.Parent.Kind != HandleKind.MethodDefinition) continue;
            if (!marks.TryGetValue(attribute.Constructor, out bool isMark)) marks[attribute.Constructor] = isMark = IsTemplateAttribute(tables, attribute.Constructor);
            if (isMark) yield return (MethodInfo)assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(attribute.Parent))!;
        }
    }

    static bool IsTemplateAttribute(MetadataReader tables, EntityHandle constructor)
    {
        var name = constructor.Kind == HandleKind.MethodDefinition
            ? tables.GetTypeDefinition(tables.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()).Name
            : tables.GetMemberReference((MemberReferenceHandle)constructor).Parent is { Kind: HandleKind.TypeReference } type
            ? tables.GetTypeReference((TypeReferenceHandle)type).Name : default;
        return !name.IsNil && tables.StringComparer.Equals(name, nameof(TemplateAttribute));
    }
}
