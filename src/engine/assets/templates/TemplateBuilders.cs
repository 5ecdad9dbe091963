/*
 * Maps template paths to delegates of the static methods marked for them. The first use of Paths
 * or Find scans the assemblies: their metadata yields the marked methods, and only these are then
 * resolved by reflection and turned into delegates. The Lazy keeps the finished table, or the
 * exception if the scan fails, so later uses don't scan again.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vell.Engine;

/// <summary>The builder methods of all templates made by code, found once.</summary>
static class TemplateBuilders
{
    const string AnyName = "/*";

    static readonly Lazy<Dictionary<string, Action<TemplateNode>>> builders = new(FindBuilders);

    /// <summary>The paths of all templates, without those that end in "/*".</summary>
    public static IEnumerable<string> Paths => builders.Value.Keys.Where(static path => !path.EndsWith(AnyName, StringComparison.Ordinal));

    public static Action<TemplateNode>? Find(string path) =>
        builders.Value.TryGetValue(path, out var build) || builders.Value.TryGetValue(path[..Math.Max(path.LastIndexOf('/'), 0)] + AnyName, out build) ? build : null;

    static Dictionary<string, Action<TemplateNode>> FindBuilders()
    {
        var found = new Dictionary<string, Action<TemplateNode>>(StringComparer.Ordinal);
        // A method is yielded once per attribute. Without Distinct, one with two paths would be
        // processed twice and collide with its own entries.
        foreach (var method in TypeNames.Assemblies.SelectMany(FindMethods).Distinct())
            foreach (var template in method.GetCustomAttributes<TemplateAttribute>())
                if (!found.TryAdd(template.Path, method.CreateDelegate<Action<TemplateNode>>()))
                    throw new AuthoringException($"two methods build the template '{template.Path}'; one of them is {method.DeclaringType!.Name}.{method.Name}");
        return found;
    }

    /// <summary>
    /// Finds the marked methods in the assembly's metadata. Loading every method of the program to check it would slow down the start.
    /// </summary>
    static IEnumerable<MethodInfo> FindMethods(Assembly assembly)
    {
        var metadata = TypeNames.GetMetadataReader(assembly);
        // Caches the answer per constructor, since many attributes share one. Handles have meaning
        // only within their own metadata, so the cache can't outlive this assembly.
        var constructors = new Dictionary<EntityHandle, bool>();
        foreach (var handle in metadata.CustomAttributes)
        {
            var attribute = metadata.GetCustomAttribute(handle);
            if (attribute.Parent.Kind != HandleKind.MethodDefinition) continue;
            if (!constructors.TryGetValue(attribute.Constructor, out bool isTemplate)) constructors[attribute.Constructor] = isTemplate = IsTemplateAttribute(metadata, attribute.Constructor);
            if (isTemplate) yield return (MethodInfo)assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(attribute.Parent))!;
        }
    }

    static bool IsTemplateAttribute(MetadataReader metadata, EntityHandle constructor)
    {
        // The constructor is a definition in the assembly that declares the attribute and a member
        // reference elsewhere. Only the simple name is compared; a namesake from another namespace
        // adds no path, because FindBuilders reads the attributes by their real type.
        var name = constructor.Kind == HandleKind.MethodDefinition
            ? metadata.GetTypeDefinition(metadata.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()).Name
            : metadata.GetMemberReference((MemberReferenceHandle)constructor).Parent is { Kind: HandleKind.TypeReference } type
            ? metadata.GetTypeReference((TypeReferenceHandle)type).Name : default;
        return !name.IsNil && metadata.StringComparer.Equals(name, nameof(TemplateAttribute));
    }
}
