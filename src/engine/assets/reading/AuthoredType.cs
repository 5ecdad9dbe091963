using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vell.Engine;

/// <summary>
/// What authors may set on a class: members marked <see cref="AuthoredAttribute"/>; on everything but components also public fields;
/// on plain records also public properties without code of their own.
/// </summary>
sealed class AuthoredType
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, AuthoredType> known = [];

    readonly Dictionary<string, AuthoredMember> byName = new(AuthoredNames.Comparer);
    readonly ConstructorInfo? recordConstructor;
    readonly Type type;

    AuthoredType(Type type)
    {
        this.type = type;
        var members = new List<AuthoredMember>();
        Collect(type, members);
        Members = [.. members];
        foreach (var member in Members)
            if (!byName.TryAdd(member.Name, member))
                throw new InvalidOperationException($"{type} has two authored fields that files can't tell apart: {member.Name}");
        if (!type.IsValueType && type.GetConstructor(Own, []) == null)
            recordConstructor = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public).MinBy(made => made.GetParameters().Length);
    }

    /// <summary>Base classes first, then in the order of the source.</summary>
    public AuthoredMember[] Members { get; }

    public static AuthoredType Of(Type type) => known.GetOrAdd(type, static type => new(type));

    public AuthoredMember? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>A new one with the class's defaults.</summary>
    public object Create()
    {
        if (recordConstructor == null) return Activator.CreateInstance(type, nonPublic: true)!;
        var arguments = recordConstructor.GetParameters().Select(parameter => parameter.HasDefaultValue ? parameter.DefaultValue : null);
        return recordConstructor.Invoke([.. arguments]);
    }

    /// <summary>Texts and lists that nobody gave become empty.</summary>
    public void FillEmpty(object owner)
    {
        foreach (var member in Members) member.FillEmpty(owner);
    }

    static void Collect(Type type, List<AuthoredMember> members)
    {
        if (type.BaseType is { } above && above != typeof(object) && above != typeof(ValueType)) Collect(above, members);
        if (type == typeof(Asset) || type == typeof(Component)) return;
        bool isComponent = typeof(Component).IsAssignableFrom(type), isPlain = !isComponent && !typeof(Asset).IsAssignableFrom(type);
        foreach (var field in type.GetFields(Own).OrderBy(field => field.MetadataToken))
        {
            bool isOpen = !isComponent && field.IsPublic && (!field.IsInitOnly || isPlain) && !field.IsDefined(typeof(NonSerializedAttribute));
            if (isOpen || field.IsDefined(typeof(AuthoredAttribute))) members.Add(new(field));
        }
        foreach (var property in type.GetProperties(Own).OrderBy(property => property.MetadataToken))
        {
            if (property.GetMethod == null || property.GetIndexParameters().Length > 0) continue;
            bool isSimple = IsSimple(property.GetMethod) && (property.SetMethod == null || IsSimple(property.SetMethod));
            bool isOpen = isPlain && isSimple && property.SetMethod is { IsPublic: true };
            if (!isOpen && !property.IsDefined(typeof(AuthoredAttribute))) continue;
            if (!isSimple) members.Add(new(property));
            else members.Add(new(type.GetField($"<{property.Name}>k__BackingField", Own)!, property.Name));
        }
    }

    static bool IsSimple(MethodInfo accessor) => accessor.IsDefined(typeof(CompilerGeneratedAttribute));
}

/// <summary>Names as authors write them: a leading underscore and the case of the first letter don't count.</summary>
static class AuthoredNames
{
    public static readonly IEqualityComparer<string> Comparer = new Loose();

    sealed class Loose : IEqualityComparer<string>
    {
        public bool Equals(string? a, string? b)
        {
            ReadOnlySpan<char> x = Bare(a!), y = Bare(b!);
            if (x.Length != y.Length) return false;
            return x.Length == 0 || char.ToLowerInvariant(x[0]) == char.ToLowerInvariant(y[0]) && x[1..].SequenceEqual(y[1..]);
        }

        public int GetHashCode(string name)
        {
            var bare = Bare(name);
            return bare.Length == 0 ? 0 : HashCode.Combine(char.ToLowerInvariant(bare[0]), string.GetHashCode(bare[1..]));
        }

        static ReadOnlySpan<char> Bare(string name) => name.AsSpan().TrimStart('_');
    }
}
