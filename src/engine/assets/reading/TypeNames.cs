using System.Reflection;

namespace Vell.Engine;

/// <summary>Classes by the short name that authored files use, over all of the program's own assemblies.</summary>
static class TypeNames
{
    static readonly Lock guard = new();
    static readonly HashSet<Assembly> searched = [];
    static readonly Dictionary<string, List<Type>> types = [];

    /// <summary>The class of an authored file: an asset, or the first component of a template.</summary>
    public static Type FindForFile(string name)
    {
        lock (guard)
            if (Choose(name, typeof(Asset)) is { } known) return known;
        try
        {
            return Find(name, typeof(Component));
        }
        catch (AuthoringException)
        {
            return Find(name, typeof(Asset));
        }
    }

    /// <summary>The class of this name that fits. Two that fit are a slip, unless the file writes "Outer.Inner" or the full name.</summary>
    public static Type Find(string name, Type fits)
    {
        lock (guard)
        {
            if (Choose(name, fits) is { } known) return known;
            SearchNewAssemblies();
            if (Choose(name, fits) is { } found) return found;
            throw new AuthoringException(types.ContainsKey(name)
                ? $"'{name}' is not a {fits.Name}"
                : $"there is no class '{name}'");
        }
    }

    /// <summary>All types of the program's own assemblies that are loaded or referenced.</summary>
    public static IEnumerable<Assembly> Assemblies
    {
        get
        {
            lock (guard)
            {
                SearchNewAssemblies();
                return [.. searched.OrderBy(assembly => assembly.FullName, StringComparer.Ordinal)];
            }
        }
    }

    static Type? Choose(string name, Type fits)
    {
        if (!types.TryGetValue(name, out var candidates)) return null;
        Type? chosen = null;
        foreach (var candidate in candidates)
        {
            if (!fits.IsAssignableFrom(candidate)) continue;
            if (chosen != null) throw new AuthoringException($"'{name}' may be {chosen.FullName} or {candidate.FullName}: write the full name");
            chosen = candidate;
        }
        return chosen;
    }

    static void SearchNewAssemblies()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Search(assembly);
    }

    static void Search(Assembly assembly)
    {
        if (assembly.IsDynamic || !IsOwn(assembly.GetName()) || !searched.Add(assembly)) return;
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.IsGenericTypeDefinition || type.Name[0] == '<') continue;
            Add(type.Name, type);
            if (type.IsNested) Add($"{type.DeclaringType!.Name}.{type.Name}", type);
            if (type.FullName is { } fullName && fullName != type.Name) Add(fullName.Replace('+', '.'), type);
        }
        // A library nobody called yet is not loaded, though files may name its classes.
        foreach (var reference in assembly.GetReferencedAssemblies())
            if (IsOwn(reference)) Search(Assembly.Load(reference));
    }

    static bool IsOwn(AssemblyName name) => name.Name!.StartsWith("Vell", StringComparison.Ordinal);

    static void Add(string name, Type type)
    {
        if (!types.TryGetValue(name, out var list)) types.Add(name, list = new(1));
        if (!list.Contains(type)) list.Add(type);
    }
}
