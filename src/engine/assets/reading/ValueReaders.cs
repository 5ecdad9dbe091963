/*
 * Turns the JSON values of authored files into .NET objects, with one delegate per target type. Of
 * looks the delegate up in a shared concurrent dictionary that starts with the simple types;
 * CreateReader builds the others on demand from the shape of the type. Readers of structs and data
 * classes hand records to MemberReader.ReadMembers, which calls Of again for the members, so
 * nested values are read by mutual recursion. A value that doesn't fit raises an
 * AuthoringException, and lists, dictionaries and ReadMembers put their index or key before its
 * path as it passes through them.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace Vell.Engine;

/// <summary>Converts a JSON value to an object of the type that the delegate was created for.</summary>
delegate object? ReadValue(in AuthoredValue value);

/// <summary>The readers for the values in authored files. There is one for each type, which is created once.</summary>
static class ValueReaders
{
    /// <summary>
    /// Types listed here never reach CreateReader, which is why it can reject the remaining
    /// primitives.
    /// </summary>
    static readonly ConcurrentDictionary<Type, ReadValue> readers = new()
    {
        [typeof(string)] = (in value) => value.IsNull ? "" : value.Text,
        [typeof(bool)] = (in value) => value.Json.ValueKind switch
        {
            JsonValueKind.True => true,
            JsonValueKind.False => false,
            _ => throw Expected("true or false", value),
        },
        [typeof(float)] = (in value) => ReadNumber(value, "a number", static (JsonElement json, out float number) => json.TryGetSingle(out number)),
        [typeof(double)] = (in value) => ReadNumber(value, "a number", static (JsonElement json, out double number) => json.TryGetDouble(out number)),
        [typeof(decimal)] = (in value) => ReadNumber(value, "a number", static (JsonElement json, out decimal number) => json.TryGetDecimal(out number)),
        [typeof(int)] = (in value) => ReadNumber(value, "a whole number", static (JsonElement json, out int number) => json.TryGetInt32(out number)),
        [typeof(uint)] = (in value) => ReadNumber(value, "a positive whole number", static (JsonElement json, out uint number) => json.TryGetUInt32(out number)),
        [typeof(long)] = (in value) => ReadNumber(value, "a whole number", static (JsonElement json, out long number) => json.TryGetInt64(out number)),
        [typeof(byte)] = (in value) => ReadNumber(value, "a number from 0 to 255", static (JsonElement json, out byte number) => json.TryGetByte(out number)),
        [typeof(Color)] = ReadColor,
        [typeof(AuthoredValue)] = (in value) => value,
        [typeof(Quaternion)] = (in value) => Angles.FromEuler(value.Read<Vector3>()),
    };

    /// <summary>The types that a list can be declared as.</summary>
    public static readonly HashSet<Type> ListTypes =
    [
        typeof(List<>), typeof(IList<>), typeof(ICollection<>), typeof(IEnumerable<>), typeof(IReadOnlyList<>), typeof(IReadOnlyCollection<>),
        typeof(HashSet<>), typeof(Dictionary<,>),
    ];

    /// <summary>
    /// Has the shape of JsonElement's TryGet methods, so that ReadNumber can serve every number
    /// type.
    /// </summary>
    delegate bool TryRead<T>(JsonElement json, out T number);

    /// <summary>
    /// CreateReader may run twice if two threads ask for the same new type, but only one result is
    /// kept. If it throws, nothing is stored and the next call tries again.
    /// </summary>
    public static ReadValue Of(Type type) => readers.GetOrAdd(type, CreateReader);

    /// <summary>Creates an empty text, array or list.</summary>
    public static object CreateEmpty(Type type)
    {
        if (type == typeof(string)) return "";
        if (type.IsArray) return Array.CreateInstance(type.GetElementType()!, 0);
        // The interfaces among ListTypes are all implemented by List<T>, so a List<T> fits a field
        // that is declared as one of them.
        return Activator.CreateInstance(type.IsInterface ? typeof(List<>).MakeGenericType(type.GetGenericArguments()) : type)!;
    }

    public static AuthoringException Expected(string description, in AuthoredValue value)
    {
        // The raw JSON keeps the quotes of a text, so the message shows whether "5" or 5 was
        // written.
        string text = value.Json.GetRawText();
        return new($"must be {description}, not {(text.Length > 60 ? text[..60] + "..." : text)}");
    }

    /// <summary>
    /// The order of the checks matters, because a type can match several of them. Readers for
    /// elements and members are looked up only while reading, not here, so a class that contains a
    /// list of itself doesn't lead to endless recursion.
    /// </summary>
    static ReadValue CreateReader(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
        {
            var read = Of(inner);
            return (in value) => value.IsNull ? null : read(value);
        }
        // Comes before the checks for enums, structs and classes, so that a type's own Read method
        // wins over reading it member by member.
        if (Implements(type, typeof(IAuthoredValue<>))) return MakeGenericReader(nameof(ReadItself), type);
        if (typeof(AuthoredCalls).IsAssignableFrom(type)) return (in value) => ReadCalls(type, value);
        if (type.IsEnum) return EnumReader(type);
        if (type.IsSZArray) return MakeGenericReader(nameof(ReadArray), type.GetElementType()!);
        // Has to come before the check for references: IsReference accepts every interface, so an
        // IList<T> would otherwise be taken for a reference.
        if (type.IsGenericType && ListTypes.Contains(type.GetGenericTypeDefinition())) return CollectionReader(type);
        if (References.IsReference(type)) return References.ReaderOf(type);
        if (type.IsPrimitive || type == typeof(Type) || typeof(Delegate).IsAssignableFrom(type))
            throw new AuthoringException($"files can't contain a {type.Name}");
        // Only types that matched nothing above get here; their members decide what the file may
        // contain.
        return type.IsValueType ? StructReader(type) : DataClassReader(type);
    }

    /// <summary>
    /// Finds the method by its name among the private static ones, then closes it over a type that
    /// is only known at run time. The method must therefore stay private, have no overloads and
    /// keep the signature of ReadValue.
    /// </summary>
    static ReadValue MakeGenericReader(string method, Type type) => typeof(ValueReaders)
        .GetMethod(method, BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(type).CreateDelegate<ReadValue>();

    /// <summary>Whether a type implements an interface such as <see cref="IResource{TSelf}"/> for itself.</summary>
    public static bool Implements(Type type, Type genericInterface) => Array.Exists(type.GetInterfaces(),
        candidate => candidate.IsGenericType && candidate.GetGenericTypeDefinition() == genericInterface && candidate.GetGenericArguments()[0] == type);

    static object? ReadItself<T>(in AuthoredValue value) where T : IAuthoredValue<T>
    {
        // A null for a class is answered here, whereas a struct's Read method receives the null
        // and has to deal with it.
        if (value.IsNull && !typeof(T).IsValueType) return null;
        try
        {
            return T.Read(value);
        }
        catch (FormatException error)
        {
            // Lists and dictionaries add their index or key only to an AuthoringException, so a
            // FormatException would lose that part of the path.
            throw new AuthoringException(error.Message);
        }
    }

    static AuthoredCalls ReadCalls(Type type, in AuthoredValue value)
    {
        var calls = (AuthoredCalls)AuthoredType.Of(type).Create();
        calls.Read(value);
        return calls;
    }

    static object ReadNumber<T>(in AuthoredValue value, string description, TryRead<T> read) where T : struct
    {
        // The test for a number comes first because JsonElement's TryGet methods throw for other
        // kinds of values instead of returning false.
        if (value.IsNumber && read(value.Json, out var number)) return number;
        // Whole numbers may be written as 24.0.
        if (value.IsNumber && value.Json.TryGetDecimal(out decimal exact) && exact == decimal.Truncate(exact))
        {
            // For an int, 24.0 fails above; here it becomes the decimal 24.0, is written as "24"
            // and parsed again. 24.5 differs from its truncated value and is rejected.
            using var document = JsonDocument.Parse(decimal.Truncate(exact).ToString("0", CultureInfo.InvariantCulture));
            // The second attempt also checks the range: 300.0 for a byte becomes "300", which
            // TryGetByte refuses, so the error below is thrown.
            if (read(document.RootElement, out number)) return number;
        }
        throw Expected(description, value);
    }

    static object ReadColor(in AuthoredValue value)
    {
        if (value.IsText)
        {
            try
            {
                return Color.FromHex(value.Text);
            }
            catch (FormatException error)
            {
                throw new AuthoringException(error.Message);
            }
        }
        // Anything but a text or a list becomes an empty array, which fails the check of the
        // length and gets the same error message.
        float[] parts = value.IsList ? value.Read<float[]>() : [];
        // A tint may exceed 1 to make something brighter. Numbers above 10 were probably written on a scale up to 255.
        if (parts.Length is not (3 or 4) || Array.Exists(parts, static part => part > 10))
            throw Expected("a colour like \"#RRGGBB\", or a list of three or four numbers from 0 to 1", value);
        // Three numbers give an opaque colour.
        return new Color(parts[0], parts[1], parts[2], parts.Length == 4 ? parts[3] : 1);
    }

    /// <summary>Reads an enum by the name of a member; flags may also be a list of names.</summary>
    static ReadValue EnumReader(Type type)
    {
        // Only the exact names are accepted, including upper and lower case. Enum.Parse alone
        // would also take numbers written as text.
        var members = Enum.GetNames(type).ToDictionary(name => name, name => Enum.Parse(type, name));
        bool isFlags = type.IsDefined(typeof(FlagsAttribute));
        return (in value) =>
        {
            if (!isFlags || !value.IsList) return ReadMember(value);
            long all = 0;
            // Names are combined bit by bit: members with the values 1 and 4 give 5, and an empty
            // list gives 0.
            foreach (var item in value.Items) all |= Convert.ToInt64(ReadMember(item), CultureInfo.InvariantCulture);
            return Enum.ToObject(type, all);
        };

        object ReadMember(in AuthoredValue value) => value.IsText && members.TryGetValue(value.Text, out var member)
            ? member : throw Expected($"one of {string.Join(", ", members.Keys)}", value);
    }

    static ReadValue CollectionReader(Type type)
    {
        var arguments = type.GetGenericArguments();
        // Dictionaries are handled apart because they have two type arguments, while the generic
        // methods below take one.
        if (type.GetGenericTypeDefinition() == typeof(Dictionary<,>)) return DictionaryReader(type, arguments[0], arguments[1]);
        return MakeGenericReader(type.GetGenericTypeDefinition() == typeof(HashSet<>) ? nameof(ReadSet) : nameof(ReadList), arguments[0]);
    }

    /// <summary>
    /// Items that appear twice are merged silently, unlike the keys of a dictionary. A null stays
    /// null because it doesn't match the list pattern.
    /// </summary>
    static object? ReadSet<T>(in AuthoredValue value) => ReadList<T>(value) is List<T> list ? new HashSet<T>(list) : null;

    static object? ReadList<T>(in AuthoredValue value) => value.IsNull ? null : new List<T>((T[])ReadArray<T>(value)!);

    static object? ReadArray<T>(in AuthoredValue value)
    {
        if (value.IsNull) return null;
        if (!value.IsList) throw Expected("a list", value);
        var array = new T[value.Json.GetArrayLength()];
        var read = Of(typeof(T));
        int index = 0;
        foreach (var item in value.Json.EnumerateArray())
        {
            try
            {
                // Remembers where this item's new components will start. If reading item 2 adds
                // components, only their paths get "[2]" in front; those of earlier items already
                // have their own index. ReadMembers puts the member's name before that afterwards.
                int firstNewComponent = value.Reader.Template?.NextComponentIndex ?? 0;
                array[index] = (T)read(new(item, value.Reader))!;
                // The values of components that were created for this item are read later. Error messages about them have to name its index, too.
                if (value.Reader.Template is { } template && template.NextComponentIndex > firstNewComponent) template.PrependToErrorPaths($"[{index}]", firstNewComponent);
                index++;
            }
            catch (AuthoringException error)
            {
                // The index still belongs to the failed item, since it only increases after a
                // success.
                error.PrependToField($"[{index}]");
                throw;
            }
        }
        return array;
    }

    /// <summary>Reads a dictionary from a record, which is a JSON object. Its keys are read like values: texts, enumeration members, numbers or paths of assets.</summary>
    static ReadValue DictionaryReader(Type type, Type key, Type element) => (in value) =>
    {
        if (value.IsNull) return null;
        if (!value.IsRecord) throw Expected("an object like { \"KEY\": VALUE }", value);
        var dictionary = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var entry in value.Json.EnumerateObject())
        {
            try
            {
                string name = entry.Name;
                object id = key == typeof(string) ? name : ReadKey(name, key, value.Reader);
                // Compares the converted keys, not their spelling: with int keys, "1" and "1.0"
                // are both 1 and count as duplicates.
                if (dictionary.Contains(id)) throw new AuthoringException("appears twice");
                dictionary.Add(id, Of(element)(new(entry.Value, value.Reader)));
            }
            catch (AuthoringException error)
            {
                error.PrependToField(entry.Name);
                throw;
            }
        }
        return dictionary;
    };

    static object ReadKey(string name, Type key, MemberReader reader)
    {
        // Keys in JSON are always texts. For a primitive type the bare name is parsed, so "5"
        // becomes the number 5; for other types it is quoted and escaped again, so that the normal
        // reader sees a text.
        using var document = JsonDocument.Parse(key.IsPrimitive ? name : JsonSerializer.Serialize(name));
        return Of(key)(new(document.RootElement, reader))!;
    }

    /// <summary>Reads a struct, either field by field or as a plain list in the order of the fields: [x, y].</summary>
    static ReadValue StructReader(Type type)
    {
        var members = AuthoredType.Of(type).Members;
        var shortForm = ShortFormAttribute.Of(type);
        return (in value) =>
        {
            // The struct stays boxed while its members are set. Casting it to its own type in
            // between would change a copy and lose the values.
            object result = Activator.CreateInstance(type)!;
            // A short form takes precedence over the plain list: a struct that has one passes
            // everything but a record to Expand.
            if (value.IsRecord || shortForm != null)
            {
                value.Reader.ReadMembers(result, value.IsRecord ? value.Json : shortForm!.Expand(value.Json));
                return result;
            }
            // A list may be shorter than the number of members: [1, 2] for three members leaves
            // the third as the new struct has it. A longer list is an error.
            if (!value.IsList || value.Json.GetArrayLength() > members.Length) throw Expected($"[{AuthoredType.Of(type).MemberNames}]", value);
            int index = 0;
            foreach (var item in value.Json.EnumerateArray())
            {
                members[index].Set(result, Of(members[index].Type)(new(item, value.Reader)));
                index++;
            }
            return result;
        };
    }

    /// <summary>
    /// Reads an object of a plain data class from a record. The record's "type" can name a derived class, and has to if the field's type is
    /// abstract.
    /// </summary>
    public static ReadValue DataClassReader(Type type)
    {
        // If the class itself has a field "type", the key sets that field instead of naming a class.
        bool hasTypeField = !type.IsAbstract && AuthoredType.Of(type).Find("type") != null;
        var shortForm = ShortFormAttribute.Of(type);
        return (in value) =>
        {
            if (value.IsNull) return null;
            if (!value.IsRecord && shortForm == null) throw Expected($"an object like {{ {AuthoredType.Of(type).MemberNames} }}", value);
            // From here on, a short form is treated like a record that was written out, so its
            // expansion may also contain "type".
            var json = value.IsRecord ? value.Json : shortForm!.Expand(value.Json);
            var createdType = type;
            // Find only accepts a class that is assignable to the declared type. Without "type",
            // the declared class itself is created, unless it is abstract or an interface.
            if (!hasTypeField && json.TryGetProperty("type", out var name)) createdType = TypeNames.Find(new AuthoredValue(name, value.Reader).Text, type);
            else if (type.IsAbstract) throw new AuthoringException($"\"type\" is missing: it selects the kind of {type.Name}");
            object result = AuthoredType.Of(createdType).Create();
            // A "type" that named the class has to be skipped, or ReadMembers would report it as
            // an unknown field.
            value.Reader.ReadMembers(result, json, hasTypeField ? null : static name => name == "type");
            return result;
        };
    }
}
