using System.Reflection;
using System.Text.Json;

namespace Vell.Engine;

/// <summary>Sets the members of objects to the JSON values of one file.</summary>
sealed class MemberReader(Resources resources, string file)
{
    public Resources Resources { get; } = resources;
    public string File { get; } = file;

    /// <summary>Null when reading an asset.</summary>
    public TemplateReader? Template { get; set; }

    /// <summary>The template's object whose component is being read.</summary>
    public SceneObject? Owner { get; set; }

    static bool HasMember(Type type, string name) =>
        type.GetMember(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.IgnoreCase).Length > 0;

    /// <param name="skip">Whether to ignore a key of the JSON object, because it isn't a member.</param>
    public void ReadMembers(object target, JsonElement record, Predicate<string>? skip = null)
    {
        var type = AuthoredType.Of(target.GetType());
        // One bit for each member, so duplicates are only noticed among the first 64.
        ulong seenMembers = 0;
        foreach (var entry in record.EnumerateObject())
        {
            string name = entry.Name;
            if (skip != null && skip(name)) continue;
            try
            {
                var member = type.Find(name) ?? throw new AuthoringException(
                    $"{(HasMember(target.GetType(), name) ? "isn't [Authored]" : "unknown field")}; {target.GetType().Name} has {type.MemberNames}");
                int index = Array.IndexOf(type.Members, member);
                if (index < 64 && (seenMembers & 1ul << index) != 0) throw new AuthoringException("appears twice");
                seenMembers |= index < 64 ? 1ul << index : 0;
                bool isNull = entry.Value.ValueKind == JsonValueKind.Null && !member.Type.IsValueType;
                int firstNewComponent = Template?.NextComponentIndex ?? 0;
                member.Set(target, isNull ? null : ValueReaders.Of(member.Type)(new(entry.Value, this)));
                // Error messages about components that were created for this value have to name this member, too.
                Template?.PrependToErrorPaths(name, firstNewComponent);
            }
            catch (AuthoringException error)
            {
                error.PrependToField(name);
                throw;
            }
            catch (Exception exception) when (exception is ArgumentException or InvalidOperationException or FormatException)
            {
                // The class itself rejects the value.
                var error = new AuthoringException(exception.Message, exception);
                error.PrependToField(name);
                throw error;
            }
        }
        type.ReplaceNullByEmpty(target);
        if (target is IAfterValuesSet listener) Resources.QueueNotification(listener);
    }
}
