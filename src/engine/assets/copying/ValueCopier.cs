using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Vell.Engine;

/// <summary>The rules for copying a value with its owner: it is shared, redirected into the copied tree, or copied itself.</summary>
static class ValueCopier
{
    static readonly ConcurrentDictionary<Type, Func<object, object>> copiersByType = [];

    /// <summary>Whether the original and the copy can share the same value.</summary>
    public static bool IsShared(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || type.IsPointer || type == typeof(string) || type == typeof(decimal)) return true;
        if (typeof(EngineObject).IsAssignableFrom(type) || type.IsArray || type.IsGenericType && ValueReaders.ListTypes.Contains(type.GetGenericTypeDefinition()))
            return false;
        if (typeof(Asset).IsAssignableFrom(type) || ValueReaders.Implements(type, typeof(IResource<>)) || typeof(MemberInfo).IsAssignableFrom(type)) return true;
        if (type.IsValueType) return Array.TrueForAll(FieldsOf(type), field => IsShared(field.FieldType));
        return !type.IsAbstract && type != typeof(object) && !IsPlainData(type);
    }

    /// <summary>
    /// Whether the type is a plain data class, whose objects belong to their owner. Classes whose constructor needs arguments are shared
    /// instead, unless they are C# records, which the compiler gives a method "&lt;Clone&gt;$".
    /// </summary>
    public static bool IsPlainData(Type type) => type.IsClass && !typeof(Delegate).IsAssignableFrom(type) && AuthoredType.Of(type).Members.Length > 0
        && (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) != null || type.GetMethod("<Clone>$") != null);

    /// <summary>Returns the method of this class that copies values of a type. Only for types whose values aren't shared.</summary>
    public static MethodInfo GetCopyMethod(Type type)
    {
        if (type.IsSubclassOf(typeof(EngineObject))) return CreateMethod(nameof(CopyOrOriginal), type);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)) return CreateMethod(nameof(CopyList), type.GetGenericArguments()[0]);
        if (type.IsSZArray) return CreateMethod(nameof(CopyArray), type.GetElementType()!);
        return type.IsValueType ? CreateMethod(nameof(CopyStruct), type) : CreateMethod(nameof(CopyObject), type);
    }

    static MethodInfo CreateMethod(string name, Type type) => typeof(ValueCopier).GetMethod(name)!.MakeGenericMethod(type);

    /// <summary>Returns the copy of an object if it belongs to the tree that is being copied, otherwise the object itself.</summary>
    public static T? CopyOrOriginal<T>(T? original) where T : EngineObject => original?.FreshCopy is { } copy ? (T)copy : original;

    public static List<T>? CopyList<T>(List<T>? original)
    {
        if (original == null) return null;
        var copy = new List<T>(original.Count);
        var copyElement = Element<T>.Copy;
        if (copyElement == null) copy.AddRange(original);
        else foreach (var item in original) copy.Add(copyElement(item));
        return copy;
    }

    public static T[]? CopyArray<T>(T[]? original)
    {
        if (original == null || original.Length == 0) return original;
        var copy = (T[])original.Clone();
        if (Element<T>.Copy is not { } copyElement) return copy;
        for (int i = 0; i < copy.Length; i++) copy[i] = copyElement(copy[i]);
        return copy;
    }

    public static T CopyStruct<T>(T original) where T : struct
    {
        object copy = original;
        foreach (var field in Fields<T>.All) field.SetValue(copy, CopyAny(field.GetValue(copy)));
        return (T)copy;
    }

    public static T? CopyObject<T>(T? original) where T : class => (T?)CopyAny(original);

    static object? CopyAny(object? original) => original switch
    {
        null => null,
        EngineObject engineObject => CopyOrOriginal(engineObject),
        _ => copiersByType.GetOrAdd(original.GetType(), CreateCopier)(original),
    };

    static Func<object, object> CreateCopier(Type type)
    {
        if (IsShared(type)) return static original => original;
        if (type.IsSZArray || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) || type.IsValueType)
        {
            var method = GetCopyMethod(type);
            return original => method.Invoke(null, [original])!;
        }
        if (typeof(IDictionary).IsAssignableFrom(type)) return CopyDictionary;
        if (typeof(IEnumerable).IsAssignableFrom(type) && type.IsGenericType && type.GetGenericTypeDefinition() == typeof(HashSet<>))
        {
            var list = typeof(List<>).MakeGenericType(type.GetGenericArguments());
            var copyList = GetCopyMethod(list);
            return original => Activator.CreateInstance(type, copyList.Invoke(null, [Activator.CreateInstance(list, original)]))!;
        }
        var copier = ClassCopier.Of(type);
        return original =>
        {
            object copy = copier.Create();
            copier.Copy(original, copy);
            if (copier.NeedsNotification) ((IAfterValuesSet)copy).AfterValuesSet();
            return copy;
        };
    }

    static object CopyDictionary(object original)
    {
        var copy = (IDictionary)Activator.CreateInstance(original.GetType())!;
        foreach (DictionaryEntry entry in (IDictionary)original) copy.Add(CopyAny(entry.Key)!, CopyAny(entry.Value));
        return copy;
    }

    static FieldInfo[] FieldsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);

    /// <summary>How the elements of a list are copied; null when they are shared.</summary>
    static class Element<T>
    {
        public static readonly Func<T, T>? Copy = IsShared(typeof(T)) ? null : GetCopyMethod(typeof(T)).CreateDelegate<Func<T, T>>();
    }

    static class Fields<T>
    {
        public static readonly FieldInfo[] All = [.. FieldsOf(typeof(T)).Where(field => !IsShared(field.FieldType))];
    }
}
