using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vell.Engine;

/// <summary>
/// Classes by the short name that authored files use, over all of the program's own assemblies. Names come straight from the assemblies'
/// tables: loading thousands of types to ask for their names would hold up the start.
/// </summary>
static class TypeNames
{
    const string AssemblyPrefix = "Vell";

    static readonly Lock guard = new();
    static readonly HashSet<Assembly> searched = [];
    static bool hasSearchedProgram;
    static readonly Dictionary<string, List<(Module Module, int Token)>> types = [];

    /// <summary>The class of an authored file: an asset, or the first component of a template.</summary>
    public static Type FindForFile(string name) => TryFind(name, typeof(Asset)) ?? Find(name, typeof(Component));

    /// <summary>The class of this name that fits. Two that fit are a slip, unless the file writes "Outer.Inner" or the full name.</summary>
    public static Type Find(string name, Type fits) => TryFind(name, fits)
        ?? throw new AuthoringException(TryFind(name, typeof(object)) == null ? $"there is no class '{name}'" : $"'{name}' is not a {fits.Name}");

    /// <summary>The program's own assemblies, whether they are loaded yet or only referred to.</summary>
    public static IReadOnlyCollection<Assembly> Assemblies
    {
        get
        {
            lock (guard)
            {
                SearchNewAssemblies();
                return [.. searched];
            }
        }
    }

    public static unsafe MetadataReader GetMetadataReader(Assembly assembly) => assembly.TryGetRawMetadata(out byte* tables, out int length)
        ? new(tables, length) : throw new InvalidOperationException($"{assembly} can't be searched for classes");

    static Type? TryFind(string name, Type fits)
    {
        lock (guard)
        {
            if (Choose(name, fits) is { } known) return known;
            SearchNewAssemblies();
            return Choose(name, fits);
        }
    }

    static Type? Choose(string name, Type fits)
    {
        if (!types.TryGetValue(name[(name.LastIndexOf('.') + 1)..], out var candidates)) return null;
        Type? chosen = null;
        foreach (var (module, token) in candidates)
        {
            var candidate = module.ResolveType(token);
            if (!fits.IsAssignableFrom(candidate) || !$".{candidate.FullName!.Replace('+', '.')}".EndsWith($".{name}", StringComparison.Ordinal)) continue;
            if (chosen != null && fits != typeof(object))
                throw new AuthoringException($"'{name}' may be {chosen.FullName} or {candidate.FullName}: write the full name");
            chosen = candidate;
        }
        return chosen;
    }

    static void SearchNewAssemblies()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Search(assembly);
        if (hasSearchedProgram) return;
        hasSearchedProgram = true;
        // A program that only loads content refers to none of the classes that the files name. Other programs may lie in the same folder.
        foreach (string file in ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator))
            if (Path.GetFileNameWithoutExtension(file) is var name && name.StartsWith(AssemblyPrefix, StringComparison.Ordinal)) Search(Assembly.Load(name));
    }

    static void Search(Assembly assembly)
    {
        if (assembly.IsDynamic || !IsOwn(assembly.GetName()) || !searched.Add(assembly)) return;
        var tables = GetMetadataReader(assembly);
        foreach (var handle in tables.TypeDefinitions)
        {
            var type = tables.GetTypeDefinition(handle);
            if ((type.Attributes & TypeAttributes.Abstract) != 0 || type.GetGenericParameters().Count > 0) continue;
            string name = tables.GetString(type.Name);
            if (name[0] == '<') continue;
            if (!types.TryGetValue(name, out var list)) types.Add(name, list = new(1));
            list.Add((assembly.ManifestModule, MetadataTokens.GetToken(handle)));
        }
        // A library nobody called yet is not loaded, though files may name its classes.
        foreach (var reference in assembly.GetReferencedAssemblies())
            if (IsOwn(reference)) Search(Assembly.Load(reference));
    }

    static bool IsOwn(AssemblyName name) => name.Name!.StartsWith(AssemblyPrefix, StringComparison.Ordinal);
}
