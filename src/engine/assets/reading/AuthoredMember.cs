using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vell.Engine;

/// <summary>An authored field or property.</summary>
sealed class AuthoredMember
{
    public readonly string Name;
    public readonly Type Type;

    /// <summary>The field, or the backing field of an auto-property. Null for a property with code, which is called to get or set it.</summary>
    public readonly FieldInfo? Field;

    /// <summary>Null if there is a <see cref="Field"/>.</summary>
    public readonly PropertyInfo? Property;

    readonly bool canBeEmpty;

    /// <summary>A boxed bool, because a reference is written in one piece: worlds on other threads never see half of it.</summary>
    object? isNullable;

    public AuthoredMember(FieldInfo field, string? name = null)
    {
        (Name, Type, Field) = (name ?? field.Name, field.FieldType, field);
        canBeEmpty = CanBeEmpty(Type);
    }

    public AuthoredMember(PropertyInfo property)
    {
        (Name, Type, Property) = (property.Name, property.PropertyType, property);
        canBeEmpty = CanBeEmpty(Type);
    }

    public object? Get(object owner) => Field != null ? Field.GetValue(owner) : Property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (Field != null) Field.SetValue(owner, value);
        else Property!.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>Replaces null by an empty value for texts and lists, unless they are declared nullable.</summary>
    public void ReplaceNullByEmpty(object owner)
    {
        if (!canBeEmpty || Get(owner) != null || (bool)(isNullable ??= IsDeclaredNullable((MemberInfo?)Field ?? Property!))) return;
        Set(owner, ValueReaders.CreateEmpty(Type));
    }

    static bool CanBeEmpty(Type type) => type == typeof(string) || type.IsArray && type.GetArrayRank() == 1
        || type.IsGenericType && ValueReaders.ListTypes.Contains(type.GetGenericTypeDefinition());

    // The compiler marks nullable members with a 2, on the member itself or else on the whole class.
    static bool IsDeclaredNullable(MemberInfo member)
    {
        foreach (var attribute in member.GetCustomAttributesData())
        {
            if (attribute.AttributeType.Name != nameof(NullableAttribute)) continue;
            return attribute.ConstructorArguments[0].Value switch
            {
                byte flag => flag == 2,
                IReadOnlyList<CustomAttributeTypedArgument> flags => flags[0].Value is (byte)2,
                _ => false,
            };
        }
        for (var type = member.DeclaringType; type != null; type = type.DeclaringType)
            foreach (var attribute in type.GetCustomAttributesData())
                if (attribute.AttributeType.Name == nameof(NullableContextAttribute)) return attribute.ConstructorArguments[0].Value is (byte)2;
        return false;
    }
}
