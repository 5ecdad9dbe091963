/*
 * Sets the authored members of an object from a JSON record, matching each entry to a member and
 * converting it with the reader for that member's type. The reader passes itself along with each
 * value, so nested values are read in the same context.
 */
using System.Text.Json;

namespace Vell.Engine;

/// <summary>Fills objects with the values of one file.</summary>
sealed class FileReader(Resources resources, string file)
{
    public Resources Resources { get; } = resources;
    public string File { get; } = file;

    /// <summary>Null in assets.</summary>
    public TemplateReader? Template { get; set; }

    /// <summary>The object of the template whose component is being read.</summary>
    public SceneObject? Owner { get; set; }

    /// <summary>
    /// Changes the target in place, in file order, so a failure leaves the earlier entries set. The
    /// skip test sees names as the file spells them.
    /// </summary>
    public void Fill(object target, JsonElement record, Predicate<string>? skip = null)
    {
        var type = AuthoredType.Of(target.GetType());
        ulong seen = 0;
        foreach (var entry in record.EnumerateObject())
        {
            string name = entry.Name;
            if (skip != null && skip(name)) continue;
            try
            {
                var member = type.Find(name) ?? throw new AuthoringException($"{target.GetType().Name} has no such field");
                int index = Array.IndexOf(type.Members, member);
                // Catches two spellings of one member, such as "speed" and "_speed". Index 3 uses
                // bit 8; from 64 on, the shift would wrap around to the first members' bits, so
                // those are not tracked.
                if (index < 64 && (seen & 1ul << index) != 0) throw new AuthoringException("is given twice");
                seen |= index < 64 ? 1ul << index : 0;
                // Value types have no null, so their reader decides what to do with it.
                bool isEmptied = entry.Value.ValueKind == JsonValueKind.Null && !member.Type.IsValueType;
                int begun = Template?.UnfilledCount ?? 0;
                member.Set(target, isEmptied ? null : ValueReaders.Of(member.Type)(new(entry.Value, this)));
                Template?.PrependStep(name, begun);
            }
            catch (AuthoringException slip)
            {
                // Each level the exception passes adds its name in front, which builds the path
                // from the inside out.
                slip.PrependStep(name);
                throw;
            }
            catch (Exception refusal) when (refusal is ArgumentException or InvalidOperationException or FormatException)
            {
                // The class itself does not take the value.
                var slip = new AuthoringException(refusal.Message, refusal);
                slip.PrependStep(name);
                throw slip;
            }
        }
        type.FillEmpty(target);
        // Reached only if every entry was accepted.
        if (target is IAfterLoading listener) Resources.QueueAfterLoading(listener);
    }
}
