/*
 * Shows one string per row; the pool sends its spawn argument through UpdateLabel, so a reused row
 * shows its new string.
 */
namespace Vell.Framework.Presentation;

/// <summary>A row on a wheel.</summary>
public sealed class PickerLabel : Component
{
    [Authored] public Label text = null!;

    public sealed class Pool : MemoryPool<string, PickerLabel>
    {
        protected override void Spawned(string text, PickerLabel item) => item.UpdateLabel(text);
    }

    public void UpdateLabel(string txt) => text.Text = txt;
}
