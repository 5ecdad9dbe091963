using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vell.Engine;

/// <summary>
/// The members of a class that authors can set: those marked <see cref="AuthoredAttribute"/>; public fields, except on components; and on
/// plain records also public auto-properties.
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
            recordConstructor = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public).MinBy(constructor => constructor.GetParameters().Length);
    }

    /// <summary>The authored members: those of base classes first, then in the order of the source.</summary>
    public AuthoredMember[] Members { get; }

    public static AuthoredType Of(Type type) => known.GetOrAdd(type, static type => new(type));

    public AuthoredMember? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>Creates an object with the class's default values.</summary>
    public object Create()
    {
        if (recordConstructor == null) return Activator.CreateInstance(type, nonPublic: true)!;
        var arguments = recordConstructor.GetParameters().Select(parameter => parameter.HasDefaultValue ? parameter.DefaultValue : null);
        return recordConstructor.Invoke([.. arguments]);
    }

    /// <summary>Sets texts and lists that have no value to empty ones.</summary>
    public void FillEmpty(object owner)
    {
        foreach (var member in Members) member.FillEmpty(owner);
    }

    static void Collect(Type type, List<AuthoredMember> members)
    {
        if (type.BaseType is { } baseType && baseType != typeof(object) && baseType != typeof(ValueType)) Collect(baseType, members);
        if (type == typeof(Asset) || type == typeof(Component)) return;
        bool isComponent = typeof(Component).IsAssignableFrom(type), isPlain = !isComponent && !typeof(Asset).IsAssignableFrom(type);
        foreach (var field in type.GetFields(Own).OrderBy(field => field.MetadataToken))
        {
            bool isAuthoredByDefault = !isComponent && field.IsPublic && (!field.IsInitOnly || isPlain) && !field.IsDefined(typeof(NonSerializedAttribute));
            if (isAuthoredByDefault || field.IsDefined(typeof(AuthoredAttribute))) members.Add(new(field));
        }
        foreach (var property in type.GetProperties(Own).OrderBy(property => property.MetadataToken))
        {
            if (property.GetMethod == null || property.GetIndexParameters().Length > 0) continue;
            bool isSimple = IsSimple(property.GetMethod) && (property.SetMethod == null || IsSimple(property.SetMethod));
            bool isAuthoredByDefault = isPlain && isSimple && property.SetMethod is { IsPublic: true };
            if (!isAuthoredByDefault && !property.IsDefined(typeof(AuthoredAttribute))) continue;
            if (!isSimple) members.Add(new(property));
            else members.Add(new(type.GetField($"<{property.Name}>k__BackingField", Own)!, property.Name));
        }
    }

    static bool IsSimple(MethodInfo accessor) => accessor.IsDefined(typeof(CompilerGeneratedAttribute));
}

/// <summary>A comparer for names as authors write them: a leading underscore and the case of the first letter are ignored.</summary>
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
