using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vell.Engine;

/// <summary>
/// A look-up of classes by the short names that authored files use, in all of the program's own assemblies. The names are read from the
/// assemblies' metadata, because loading thousands of types would slow down the start.
/// </summary>
static class TypeNames
{
    const string AssemblyPrefix = "Vell";

    static readonly Lock guard = new();
    static readonly HashSet<Assembly> searchedAssemblies = [];
    static bool hasSearchedProgram;
    static readonly Dictionary<string, List<(Module Module, int Token)>> typesByName = [];

    /// <summary>Finds the class of an authored file: an asset, or the first component of a template.</summary>
    public static Type FindForFile(string name) => TryFind(name, typeof(Asset)) ?? Find(name, typeof(Component));

    /// <summary>
    /// Finds the class with this name that is assignable to a type. If there are two, the file has to write "Outer.Inner" or the full name.
    /// </summary>
    public static Type Find(string name, Type baseType) => TryFind(name, baseType)
        ?? throw new AuthoringException(TryFind(name, typeof(object)) == null ? $"unknown type '{name}'" : $"the type '{name}' is not a {baseType.Name}");

    /// <summary>The program's own assemblies, both loaded and referenced ones.</summary>
    public static IReadOnlyCollection<Assembly> Assemblies
    {
        get
        {
            lock (guard)
            {
                SearchNewAssemblies();
                return [.. searchedAssemblies];
            }
        }
    }

    public static unsafe MetadataReader GetMetadataReader(Assembly assembly) => assembly.TryGetRawMetadata(out byte* metadata, out int length)
        ? new(metadata, length) : throw new InvalidOperationException($"Can't read the metadata of {assembly}");

    static Type? TryFind(string name, Type baseType)
    {
        lock (guard)
        {
            if (Choose(name, baseType) is { } known) return known;
            SearchNewAssemblies();
            return Choose(name, baseType);
        }
    }

    static Type? Choose(string name, Type baseType)
    {
        if (!typesByName.TryGetValue(name[(name.LastIndexOf('.') + 1)..], out var candidates)) return null;
        Type? chosen = null;
        foreach (var (module, token) in candidates)
        {
            var candidate = module.ResolveType(token);
            if (!baseType.IsAssignableFrom(candidate) || !$".{candidate.FullName!.Replace('+', '.')}".EndsWith($".{name}", StringComparison.Ordinal)) continue;
            // With object as the base type, the caller only asks whether the name exists.
            if (chosen != null && baseType != typeof(object))
                throw new AuthoringException($"the type '{name}' is ambiguous: write {chosen.FullName} or {candidate.FullName}");
            chosen = candidate;
        }
        return chosen;
    }

    static void SearchNewAssemblies()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Search(assembly);
        if (hasSearchedProgram) return;
        hasSearchedProgram = true;
        // Searches all assemblies that this program depends on, because a program that only loads content doesn't use the classes that the
        // files name. The folder isn't searched: it may contain other programs.
        foreach (string file in ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator))
            if (Path.GetFileNameWithoutExtension(file) is var name && name.StartsWith(AssemblyPrefix, StringComparison.Ordinal)) Search(Assembly.Load(name));
    }

    static void Search(Assembly assembly)
    {
        if (assembly.IsDynamic || !IsOwn(assembly.GetName()) || !searchedAssemblies.Add(assembly)) return;
        var metadata = GetMetadataReader(assembly);
        foreach (var handle in metadata.TypeDefinitions)
        {
            var type = metadata.GetTypeDefinition(handle);
            if ((type.Attributes & TypeAttributes.Abstract) != 0 || type.GetGenericParameters().Count > 0) continue;
            string name = metadata.GetString(type.Name);
            // The compiler's own classes, such as those of lambdas.
            if (name[0] == '<') continue;
            if (!typesByName.TryGetValue(name, out var list)) typesByName.Add(name, list = new(1));
            list.Add((assembly.ManifestModule, MetadataTokens.GetToken(handle)));
        }
        // Referenced libraries aren't loaded before their first use, but files may already name their classes.
        foreach (var reference in assembly.GetReferencedAssemblies())
            if (IsOwn(reference)) Search(Assembly.Load(reference));
    }

    static bool IsOwn(AssemblyName name) => name.Name!.StartsWith(AssemblyPrefix, StringComparison.Ordinal);
}
