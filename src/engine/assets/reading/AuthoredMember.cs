using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vell.Engine;

/// <summary>One authored field or property. A property with code of its own is always set through that code.</summary>
sealed class AuthoredMember
{
    public readonly string Name;
    public readonly Type Type;
    public readonly FieldInfo? Field;
    public readonly PropertyInfo? Property;

    readonly bool canBeEmpty;

    /// <summary>A boxed bool: worlds on other threads see all of it or nothing.</summary>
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

    /// <summary>Texts and lists are never null unless they are declared so.</summary>
    public void FillEmpty(object owner)
    {
        if (!canBeEmpty || Get(owner) != null || (bool)(isNullable ??= IsDeclaredNullable((MemberInfo?)Field ?? Property!))) return;
        Set(owner, ValueReaders.Empty(Type));
    }

    static bool CanBeEmpty(Type type) => type == typeof(string) || type.IsArray && type.GetArrayRank() == 1
        || type.IsGenericType && ValueReaders.ListTypes.Contains(type.GetGenericTypeDefinition());

    // The compiler notes "may be null" as 2: on the member, else for the whole class.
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
