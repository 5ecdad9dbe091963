using System.Text.Json;

namespace Vell.Engine;

/// <summary>A reader that sets the members of objects to the values in one file.</summary>
sealed class MemberReader(Resources resources, string file)
{
    public Resources Resources { get; } = resources;
    public string File { get; } = file;

    /// <summary>Null when reading an asset.</summary>
    public TemplateReader? Template { get; set; }

    /// <summary>The template's object whose component is being read.</summary>
    public SceneObject? Owner { get; set; }

    public void Fill(object target, JsonElement record, Predicate<string>? skip = null)
    {
        var type = AuthoredType.Of(target.GetType());
        ulong seenMembers = 0;
        foreach (var entry in record.EnumerateObject())
        {
            string name = entry.Name;
            if (skip != null && skip(name)) continue;
            try
            {
                var member = type.Find(name) ?? throw new AuthoringException($"{target.GetType().Name} has no such field");
                int index = Array.IndexOf(type.Members, member);
                if (index < 64 && (seenMembers & 1ul << index) != 0) throw new AuthoringException("is given twice");
                seenMembers |= index < 64 ? 1ul << index : 0;
                bool isEmptied = entry.Value.ValueKind == JsonValueKind.Null && !member.Type.IsValueType;
                int firstNew = Template?.UnfilledCount ?? 0;
                member.Set(target, isEmptied ? null : ValueReaders.Of(member.Type)(new(entry.Value, this)));
                Template?.PrependStep(name, firstNew);
            }
            catch (AuthoringException error)
            {
                error.PrependStep(name);
                throw;
            }
            catch (Exception exception) when (exception is ArgumentException or InvalidOperationException or FormatException)
            {
                // The class itself rejects the value.
                var error = new AuthoringException(exception.Message, exception);
                error.PrependStep(name);
                throw error;
            }
        }
        type.FillEmpty(target);
        if (target is IAfterValuesSet listener) Resources.QueueAfterLoading(listener);
    }
}
