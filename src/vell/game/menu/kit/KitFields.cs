using Vell.Game.Services;

namespace Vell.Game.Menu;

/// <summary>Builds input fields, in the game's common look.</summary>
public static class KitFields
{
    // The list of a drop-down field grows out of the field. The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine listStates = new StateMachine("List")
        .State("Opening", new Clip(.16f).Fade("", (0, 0), (.1f, 1)).Scale("", (0, new Vector2(.96f, .7f)), (.16f, 1, Ease.Back)));

    /// <summary>Builds a text field, 128 high, with an optional icon at its end.</summary>
    /// <param name="characterLimit">0 for no limit.</param>
    public static TextField TextField(this TemplateNode node, UIText placeholder, int characterLimit = 0, string? icon = null)
    {
        var frame = node.Frame("kit/frames/text_field");
        var window = node.Child("Window").Fill(40, 10, icon == null ? 40 : 120, 10);
        window.Add<RectMask>();
        var cursor = window.Child("Cursor").Fill().Add<TextCursor>(cursor => cursor.RaycastTarget = false);
        var style = TextStyles.Label with { Size = 46, Fill = Color.White };
        var label = AddLabel("Text", "", style);
        (label.AutoSize, label.Markup) = (false, false);
        var placeholderLabel = AddLabel("Placeholder", placeholder, style with { Fill = Palette.FaintLilac });
        if (icon != null) node.Child("Icon").Rect(Anchor.Right, -37, 0, 74, 74).Picture(icon);
        return node.Add<TextField>(field =>
        {
            (field.Image, field.Label, field.Cursor, field.Placeholder) = (frame, label, cursor, placeholderLabel);
            (field.CharacterLimit, field.Moves) = (characterLimit, false);
        });

        Label AddLabel(string name, UIText text, TextStyle labelStyle) => window.Child(name).Fill().Text(text, labelStyle, TextAlign.Left);
    }

    /// <summary>Builds a drop-down field, 136 high: the selected option and an arrow. The list opens below it or above.</summary>
    public static DropDown DropDown(this TemplateNode node, params ReadOnlySpan<string> options)
    {
        var frame = node.Frame("kit/frames/text_field");
        var style = TextStyles.Label with { Size = 42, Fill = Color.White };
        var caption = node.Child("Caption").Fill(40, 0, 120, 0).Text("", style, TextAlign.Left);
        node.Child("Arrow").Rect(Anchor.Right, -24, 0, 76, 76).Picture("kit/icons/chevron_down");

        var list = node.Child("List", active: false).Strip(Anchor.Bottom, 600).Panel();
        list.Add<CanvasGroup>();
        list.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (listStates, true));
        list.OwnLayer(ScreenLayer.Lists);
        // Covers the whole screen, so that a tap outside the list only closes it.
        list.Child("Outside").Rect(Anchor.Center, 0, 0, 9000, 9000).Add<TouchArea>();
        var rows = list.Child("Rows").Fill(20, 20, 20, 20).ScrollRows(8, out var content);
        var row = content.Child("Row").Rect(Anchor.Top, 0, 0, node.UIRect.SizeDelta.X - 40, 104);
        row.MakeTappable();
        row.Child("Text").Fill(30, 0, 30, 8).Text("", style, TextAlign.Left);
        rows.Row = row.Object;

        var texts = options.ToArray();
        return node.Add<DropDown>(field =>
        {
            (field.Image, field.Caption, field.List, field.Rows) = (frame, caption, list.UIRect, rows);
            field.Moves = false;
            foreach (string text in texts) field.Add(text);
        }).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
    }

    /// <summary>Builds a slider, 90 high.</summary>
    public static Slider Slider(this TemplateNode node, float value = 0, float max = 1, bool wholeNumbers = false)
    {
        node.Add<TouchArea>();
        var bar = node.Child("Bar").Strip(Anchor.Center, 64).Bar(KitPanels.BarColor.Player, value / max);
        var knob = node.Child("Way").Fill(45, 0, 45, 0).Child("Knob").Rect(Anchor.Center, 0, 0, 90, 90);
        knob.Picture("kit/frames/slider_knob");
        return node.Add<Slider>(slider =>
            (slider.Bar, slider.Knob, slider.Max, slider.WholeNumbers, slider.Value, slider.Moves) = (bar, knob.UIRect, max, wholeNumbers, value, false));
    }
}
