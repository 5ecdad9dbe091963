/*
 * Drives a text field by simulated taps, typing and key presses, and checks its text, its editing
 * state and the texts reported at the end of an edit. xUnit creates a new instance for each test,
 * so the constructor's field, label and empty list are never shared. The field covers x 100 to 400
 * and y 100 to 200; the taps at y 150 hit it, and one at (800, 800) misses.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.UI;

public sealed class TextFieldTests : IDisposable
{
    readonly TestScreen screen = new();
    readonly TextField field;
    readonly List<string> endedTexts = [];

    public TextFieldTests()
    {
        var node = screen.Add(100, 100, 300, 100);
        node.Add<Image>();
        var label = screen.Add(0, 0, 300, 100, node).Add<Label>(label => (label.Align, label.AutoSize, label.Markup) = (TextAlign.Left, false, false));
        // The limit of 8 is counted in UTF-16 units, which the emoji test relies on.
        field = node.Add<TextField>(field => (field.Label, field.CharacterLimit) = (label, 8));
        field.OnEndEdit += endedTexts.Add;
        screen.Step();
    }

    public void Dispose() => screen.Dispose();

    [Fact]
    public void Text_is_typed_at_the_cursor_and_a_tap_elsewhere_ends_the_editing()
    {
        // No field is being edited yet, so this text must be dropped.
        screen.Type("ignored");
        // A tap at the right edge puts the cursor at the end of the text, one at the left edge at its start.
        screen.Tap(390, 150);
        screen.Type("Veel");
        // From the end of "Veel", two steps left put the cursor at index 2, and Delete removes the
        // second "e". The "l" typed into "Vel" then gives "Vell".
        screen.Press(Key.Left, Key.Left, Key.Delete);
        screen.Type("l");
        Assert.Equal("Vell", field.Text);
        Assert.Empty(endedTexts);

        screen.Tap(105, 150);
        screen.Type("a ");
        screen.Tap(800, 800);
        Assert.Equal("a Vell", Assert.Single(endedTexts));
        // The tap outside has ended the edit, so typing must no longer reach the field.
        screen.Type("x");
        Assert.Equal("a Vell", field.Text);
    }

    [Fact]
    public void A_double_tap_selects_all_text_and_the_character_limit_cuts_no_emoji_in_half()
    {
        field.Text = "old name";
        screen.Tap(150, 150);
        // The second tap makes a double tap, so typing replaces "old name", which already fills
        // the limit.
        screen.Tap(150, 150);
        // The limit is 8, and an emoji counts as two characters.
        screen.Type("1234567😀");
        Assert.Equal("1234567", field.Text);

        // Six characters are left, so the emoji now fits exactly: 6 + 2 = 8.
        screen.Press(Key.Backspace);
        screen.Type("😀");
        Assert.Equal("123456😀", field.Text);
        // One Backspace must remove both halves of the emoji, and Enter ends the edit.
        screen.Press(Key.Backspace, Key.Enter);
        Assert.Equal(["123456"], endedTexts);
    }

    [Fact]
    public void Passwords_are_hidden_and_Escape_restores_the_old_text()
    {
        field.IsPassword = true;
        field.Text = "secret";
        Assert.Equal("••••••", field.Label!.Text);
        screen.Tap(390, 150);
        screen.Type("!");
        screen.Press(Key.Escape);
        Assert.Equal(("secret", false), (field.Text, field.IsEditing));
        // Escape reports an end too, with the restored text instead of "secret!".
        Assert.Equal(["secret"], endedTexts);
    }

    [Fact]
    public void Tab_skips_text_fields_that_cannot_be_used()
    {
        screen.Add(100, 300, 300, 100).Add<TextField>(field => field.Interactable = false);
        var nextUsableField = screen.Add(100, 500, 300, 100).Add<TextField>();
        field.BeginEdit();
        screen.Press(Key.Tab);
        Assert.True(nextUsableField.IsEditing);
    }

    [Fact]
    public void In_a_text_field_without_a_label_taps_put_the_cursor_at_the_end()
    {
        // If the double tap still selected the text, Backspace would clear it and the result would
        // be "E".
        field.Label = null;
        field.Text = "CODF";
        // With a label, a double tap would select the whole text.
        screen.Tap(150, 150);
        screen.Tap(150, 150);
        screen.Press(Key.Backspace);
        screen.Type("E");
        Assert.Equal("CODE", field.Text);
    }

    [Fact]
    public void A_text_field_hidden_while_it_was_edited_can_be_edited_again()
    {
        screen.Tap(390, 150);
        field.Object.SetActive(false);
        // Lets a frame pass while the field is hidden.
        screen.Step();
        field.Object.SetActive(true);
        Assert.False(field.IsEditing);
        screen.Tap(390, 150);
        Assert.True(field.IsEditing);
    }
}
