/*
 * Holds one text, which the pool writes on each spawn, so a reused label doesn't keep its earlier
 * number.
 */
namespace Vell.Framework.Presentation;

/// <summary>A number on a wheel.</summary>
public sealed class TimePickerLabel : Component
{
    [Authored] public Label text = null!;

    public sealed class Pool : MemoryPool<string, TimePickerLabel>
    {
        protected override void Spawned(string first, TimePickerLabel item) => item.UpdateLabel(first);
    }

    public void UpdateLabel(string txt) => text.Text = txt;
}
