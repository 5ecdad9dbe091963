using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vell.Engine;

/// <summary>
/// The members of a class that authors can set: those marked <see cref="AuthoredAttribute"/>; public fields, except on components; and on
/// plain data classes, which are neither components nor assets, also public auto-properties.
/// </summary>
sealed class AuthoredType
{
    const BindingFlags DeclaredMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, AuthoredType> types = [];

    readonly Dictionary<string, AuthoredMember> byName = new(AuthoredNames.Comparer);

    /// <summary>The shortest public constructor of a class without a parameterless one; otherwise null.</summary>
    readonly ConstructorInfo? constructorWithParameters;
    readonly Type type;

    AuthoredType(Type type)
    {
        this.type = type;
        var members = new List<AuthoredMember>();
        Collect(type, members);
        Members = [.. members];
        foreach (var member in Members)
            if (!byName.TryAdd(member.Name, member))
                throw new InvalidOperationException($"{type} has two authored fields called {member.Name}: files ignore a leading underscore and the case of the first letter");
        if (!type.IsValueType && type.GetConstructor(DeclaredMembers, []) == null)
            constructorWithParameters = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public).MinBy(constructor => constructor.GetParameters().Length);
    }

    /// <summary>The authored members: those of base classes first, then in the order of the source.</summary>
    public AuthoredMember[] Members { get; }

    /// <summary>The names of all members, for error messages.</summary>
    public string MemberNames => string.Join(", ", Members.Select(static member => member.Name));

    public static AuthoredType Of(Type type) => types.GetOrAdd(type, static type => new(type));

    public AuthoredMember? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>Creates an object with the class's default values.</summary>
    public object Create()
    {
        if (constructorWithParameters == null) return Activator.CreateInstance(type, nonPublic: true)!;
        // For a value type, null passes its default value.
        var arguments = constructorWithParameters.GetParameters().Select(parameter => parameter.HasDefaultValue ? parameter.DefaultValue : null);
        return constructorWithParameters.Invoke([.. arguments]);
    }

    /// <summary>Sets texts and lists that have no value to empty ones.</summary>
    public void ReplaceNullByEmpty(object owner)
    {
        foreach (var member in Members) member.ReplaceNullByEmpty(owner);
    }

    static void Collect(Type type, List<AuthoredMember> members)
    {
        if (type.BaseType is { } baseType && baseType != typeof(object) && baseType != typeof(ValueType)) Collect(baseType, members);
        if (type == typeof(Asset) || type == typeof(Component)) return;
        bool isComponent = typeof(Component).IsAssignableFrom(type), isPlainData = !isComponent && !typeof(Asset).IsAssignableFrom(type);
        foreach (var field in type.GetFields(DeclaredMembers).OrderBy(field => field.MetadataToken))
        {
            // Read-only fields of plain data classes are included: reflection can set them.
            bool isAuthoredByDefault = !isComponent && field.IsPublic && (!field.IsInitOnly || isPlainData) && !field.IsDefined(typeof(NonSerializedAttribute));
            if (isAuthoredByDefault || field.IsDefined(typeof(AuthoredAttribute))) members.Add(new(field));
        }
        foreach (var property in type.GetProperties(DeclaredMembers).OrderBy(property => property.MetadataToken))
        {
            if (property.GetMethod == null || property.GetIndexParameters().Length > 0) continue;
            bool isAutoProperty = IsCompilerGenerated(property.GetMethod) && (property.SetMethod == null || IsCompilerGenerated(property.SetMethod));
            bool isAuthoredByDefault = isPlainData && isAutoProperty && property.SetMethod is { IsPublic: true };
            if (!isAuthoredByDefault && !property.IsDefined(typeof(AuthoredAttribute))) continue;
            // Auto-properties are set by their field, which also works without a setter.
            if (!isAutoProperty) members.Add(new(property));
            else members.Add(new(type.GetField($"<{property.Name}>k__BackingField", DeclaredMembers)!, property.Name));
        }
    }

    static bool IsCompilerGenerated(MethodInfo accessor) => accessor.IsDefined(typeof(CompilerGeneratedAttribute));
}

/// <summary>A comparer for names as authors write them: a leading underscore and the case of the first letter are ignored.</summary>
static class AuthoredNames
{
    public static readonly IEqualityComparer<string> Comparer = new AuthoredNameComparer();

    sealed class AuthoredNameComparer : IEqualityComparer<string>
    {
        public bool Equals(string? a, string? b)
        {
            ReadOnlySpan<char> x = WithoutUnderscore(a!), y = WithoutUnderscore(b!);
            if (x.Length != y.Length) return false;
            return x.Length == 0 || char.ToLowerInvariant(x[0]) == char.ToLowerInvariant(y[0]) && x[1..].SequenceEqual(y[1..]);
        }

        public int GetHashCode(string name)
        {
            var compared = WithoutUnderscore(name);
            return compared.Length == 0 ? 0 : HashCode.Combine(char.ToLowerInvariant(compared[0]), string.GetHashCode(compared[1..]));
        }

        static ReadOnlySpan<char> WithoutUnderscore(string name) => name.AsSpan().TrimStart('_');
    }
}
