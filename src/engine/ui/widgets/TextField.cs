namespace Vell.Engine;

/// <summary>
/// A line of text that the player types. A tap places the cursor, a double tap selects everything. If there is no label, because the text
/// is shown elsewhere, a tap puts the cursor at its end.
/// </summary>
public sealed class TextField : Selectable, IUpdateSelectedHandler
{
    /// <summary>The least distance of the caret from the ends of a field that is scrolled.</summary>
    const float CaretMargin = 10;

    string text = "";

    /// <summary>The text before the player began to edit it, which Escape restores.</summary>
    string originalText = "";

    /// <summary>The caret, and the other end of the selection. Without a selection, they are equal.</summary>
    int caret, anchor;

    /// <summary>How far the label is moved to the side, so that the caret is visible.</summary>
    float labelOffset;
    bool isEditing;

    /// <summary>Whether the latest press was at the caret, as it is for the second half of a double tap.</summary>
    bool wasCaretPressed;

    /// <summary>Must not wrap or use markup. If the text is too long for its rectangle, the part with the cursor is visible.</summary>
    [Authored] public Label? Label;
    [Authored] public TextCursor? Cursor;

    /// <summary>Shown while there is no text and the player isn't typing.</summary>
    [Authored] public Label? Placeholder;

    /// <summary>0 for no limit.</summary>
    [Authored] public int CharacterLimit;

    /// <summary>Whether dots are shown instead of the characters.</summary>
    [Authored] public bool IsPassword { get; set { field = value; ShowText(); } }

    /// <summary>Raised on every change, whether by the player or by code.</summary>
    public event Action<string>? OnChanged;

    /// <summary>Raised when the player stops editing: by confirming, by cancelling, or by touching something else.</summary>
    public event Action<string>? OnEndEdit;

    /// <summary>Raised when the player has confirmed with the keyboard, after <see cref="OnEndEdit"/>.</summary>
    public event Action<string>? OnSubmit;

    [Authored]
    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (CharacterLimit > 0 && value.Length > CharacterLimit) value = Cut(value, CharacterLimit);
            if (text == value) return;
            text = value;
            caret = anchor = Math.Min(caret, text.Length);
            ShowText();
            OnChanged?.Invoke(text);
        }
    }

    public bool IsEditing => isEditing;

    /// <summary>Starts editing, with the cursor at the end of the text.</summary>
    public void BeginEdit()
    {
        caret = anchor = text.Length;
        EventSystem.Current?.Select(Object);
    }

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        if (!IsUsable) return;
        if (!Label.IsAlive())
        {
            BeginEdit();
            return;
        }
        EventSystem.Current?.Select(Object);
        int touchedIndex = Label.Rect.LocalPoint(pointer) is { } point ? Label.Layout.IndexAt(point) : text.Length;
        wasCaretPressed = touchedIndex == caret;
        caret = anchor = touchedIndex;
        ShowCursor();
    }

    /// <summary>Reads the keyboard. Removes the pressed keys from the input, so that nothing else reacts to them.</summary>
    public void SelectedFrame(UIEvent data)
    {
        if (!isEditing) return;
        var input = World.Input;
        data.IsUsed = true;
        if (input.Typed.Count > 0) Insert(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(input.Typed));
        for (int i = 0; i < input.KeysPressed.Count && isEditing; i++) Press(input.KeysPressed[i]);
        input.KeysPressed.Clear();
    }

    protected override void Tapped(PointerEvent pointer)
    {
        if (pointer.ClickCount == 2 && wasCaretPressed) Select(0, text.Length);
    }

    protected override void SelectionChanged(bool isSelected)
    {
        if (isEditing == isSelected) return;
        isEditing = isSelected;
        if (isSelected) originalText = text;
        ShowText();
        if (!isSelected) OnEndEdit?.Invoke(text);
    }

    protected override void Activated()
    {
        base.Activated();
        if (Cursor.IsAlive()) Cursor.Label = Label;
        ShowText();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        if (isEditing) EventSystem.Current?.Select(null);
        isEditing = false;
    }

    void Press(Key key)
    {
        switch (key)
        {
            case Key.Left: Select(anchor == caret ? Before(caret) : Math.Min(anchor, caret)); break;
            case Key.Right: Select(anchor == caret ? After(caret) : Math.Max(anchor, caret)); break;
            case Key.Home or Key.Up: Select(0); break;
            case Key.End or Key.Down: Select(text.Length); break;
            case Key.Backspace: Delete(Before(caret)); break;
            case Key.Delete: Delete(After(caret)); break;
            case Key.SelectAll: Select(0, text.Length); break;
            case Key.Tab: BeginEditNext(); break;
            case Key.Escape:
                Text = originalText;
                EventSystem.Current?.Select(null);
                break;
            case Key.Enter:
                EventSystem.Current?.Select(null);
                OnSubmit?.Invoke(text);
                break;
        }
    }

    /// <summary>Continues with the next text field on the same screen that can be used. After the last one comes the first.</summary>
    void BeginEditNext()
    {
        var fields = GetInParents<Canvas>()!.Root.Object.GetAllInChildren<TextField>().FindAll(field => field == this || field.IsUsable);
        fields[(fields.IndexOf(this) + 1) % fields.Count].BeginEdit();
    }

    /// <summary>Removes the selected characters, or those between the caret and <paramref name="to"/>.</summary>
    void Delete(int to)
    {
        if (anchor == caret) anchor = to;
        Replace("");
    }

    void Insert(ReadOnlySpan<char> characters)
    {
        int maxLength = CharacterLimit > 0 ? CharacterLimit - text.Length + Math.Abs(caret - anchor) : int.MaxValue;
        string inserted = Cut(new string(characters), Math.Max(0, maxLength));
        if (inserted.Length > 0) Replace(inserted);
    }

    void Replace(string replacement)
    {
        var (from, to) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
        string newText = text[..from] + replacement + text[to..];
        caret = anchor = from + replacement.Length;
        if (newText == text) ShowCursor();
        else Text = newText;
    }

    void Select(int from, int? to = null)
    {
        (anchor, caret) = (from, to ?? from);
        ShowCursor();
    }

    /// <summary>Returns the index before the previous character. Surrogate pairs stay together.</summary>
    int Before(int index) => index - (index > 1 && char.IsLowSurrogate(text[index - 1]) ? 2 : Math.Min(index, 1));
    int After(int index) => Math.Min(text.Length, index + (index < text.Length && char.IsHighSurrogate(text[index]) ? 2 : 1));
    static string Cut(string value, int length) =>
        value.Length <= length ? value : value[..(length > 0 && char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];

    void ShowText()
    {
        if (Placeholder.IsAlive()) Placeholder.Object.SetActive(text.Length == 0 && !isEditing);
        if (!Label.IsAlive()) return;
        Label.Text = IsPassword ? new string('•', text.Length) : text;
        ShowCursor();
    }

    void ShowCursor()
    {
        if (Cursor.IsAlive())
        {
            Cursor.Object.SetActive(isEditing);
            (Cursor.From, Cursor.To) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
            // While a template is being built, the field has no scene and there may be no world.
            if (Object.Scene != null) Cursor.ShownSince = World.Time.UnscaledNow;
        }
        if (IsActiveAndEnabled) KeepCaretInView();
    }

    void KeepCaretInView()
    {
        if (!Label.IsAlive()) return;
        var (layout, box) = (Label.Layout, Label.Rect.Rect);
        var line = layout.Lines[0].Bounds;
        float newOffset = 0;
        if (line.Width > box.Width && box.Width > CaretMargin * 2)
        {
            float caretX = layout.CaretAt(isEditing ? caret : 0).Position.X;
            newOffset = Math.Clamp(labelOffset, box.X + CaretMargin - caretX, box.Right - CaretMargin - caretX);
            // Leaves no empty space beside the text.
            newOffset = Math.Clamp(newOffset, box.Right - line.Right - CaretMargin, box.X - line.X);
        }
        if (newOffset == labelOffset) return;
        var step = new Vector2(newOffset - labelOffset, 0);
        labelOffset = newOffset;
        Label.Rect.AnchoredPosition += step;
        if (Cursor.IsAlive()) Cursor.Rect.AnchoredPosition += step;
    }
}
