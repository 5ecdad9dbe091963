namespace Vell.Engine;

/// <summary>A line of text that the player types. A tap puts the cursor, a double tap selects everything. Without a label, where others show the text, it goes to the end.</summary>
public sealed class TextField : Selectable, IUpdateSelectedHandler
{
    const char Dot = '•';

    string text = "", textBefore = "";
    int caret, anchor;
    float shift;
    bool isEditing, isSamePlace;

    /// <summary>Not wrapped and without markup; where it is too long for its rectangle, the part with the cursor shows.</summary>
    [Authored] public Label? Label;
    [Authored] public TextCursor? Cursor;

    /// <summary>Shows while there is no text and nobody types.</summary>
    [Authored] public Label? Placeholder;

    /// <summary>0: none.</summary>
    [Authored] public int CharacterLimit;

    /// <summary>Shows dots in place of the characters.</summary>
    [Authored] public bool IsPassword { get; set { field = value; ShowText(); } }

    /// <summary>Tells of every change, by the player or by code.</summary>
    public event Action<string>? OnChanged;

    /// <summary>The player is done: confirmed, gave up, or touched something else.</summary>
    public event Action<string>? OnEndEdit;

    /// <summary>The player confirmed with the keyboard; after <see cref="OnEndEdit"/>.</summary>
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

    /// <summary>Puts the cursor behind the text, as if the player had tapped there.</summary>
    public void BeginEdit()
    {
        caret = anchor = text.Length;
        EventSystem.Current?.Select(Object);
    }

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        if (!IsInteractable) return;
        if (!Label.IsAlive())
        {
            BeginEdit();
            return;
        }
        EventSystem.Current?.Select(Object);
        int touched = Label.Rect.LocalPoint(pointer) is { } point ? Label.Layout.IndexAt(point) : text.Length;
        isSamePlace = touched == caret;
        caret = anchor = touched;
        ShowCursor();
    }

    /// <summary>Reads the keyboard. Nobody else gets the keys that are pressed meanwhile.</summary>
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
        if (pointer.ClickCount == 2 && isSamePlace) Select(0, text.Length);
    }

    protected override void SelectionChanged(bool isSelected)
    {
        if (isEditing == isSelected) return;
        isEditing = isSelected;
        if (isSelected) textBefore = text;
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
            case Key.Escape:
                Text = textBefore;
                EventSystem.Current?.Select(null);
                break;
            case Key.Enter:
                EventSystem.Current?.Select(null);
                OnSubmit?.Invoke(text);
                break;
        }
    }

    /// <summary>Removes the selected characters, or those between the caret and <paramref name="to"/>.</summary>
    void Delete(int to)
    {
        if (anchor == caret) anchor = to;
        Replace("");
    }

    void Insert(ReadOnlySpan<char> typed)
    {
        int room = CharacterLimit > 0 ? CharacterLimit - text.Length + Math.Abs(caret - anchor) : int.MaxValue;
        string fitting = Cut(new string(typed), Math.Max(0, room));
        if (fitting.Length > 0) Replace(fitting);
    }

    void Replace(string by)
    {
        var (from, to) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
        string changed = text[..from] + by + text[to..];
        caret = anchor = from + by.Length;
        if (changed == text) ShowCursor();
        else Text = changed;
    }

    void Select(int from, int? to = null)
    {
        (anchor, caret) = (from, to ?? from);
        ShowCursor();
    }

    /// <summary>Two characters that are one sign stay together.</summary>
    int Before(int index) => index - (index > 1 && char.IsLowSurrogate(text[index - 1]) ? 2 : Math.Min(index, 1));
    int After(int index) => Math.Min(text.Length, index + (index < text.Length && char.IsHighSurrogate(text[index]) ? 2 : 1));
    static string Cut(string value, int length) =>
        value.Length <= length ? value : value[..(length > 0 && char.IsHighSurrogate(value[length - 1]) ? length - 1 : length)];

    void ShowText()
    {
        if (Placeholder.IsAlive()) Placeholder.Object.SetActive(text.Length == 0 && !isEditing);
        if (!Label.IsAlive()) return;
        Label.Text = IsPassword ? new string(Dot, text.Length) : text;
        ShowCursor();
    }

    void ShowCursor()
    {
        if (Cursor.IsAlive())
        {
            Cursor.Object.SetActive(isEditing);
            (Cursor.From, Cursor.To) = (Math.Min(anchor, caret), Math.Max(anchor, caret));
            if (Object.Scene != null) Cursor.ShownSince = World.Time.UnscaledNow;
        }
        if (IsActiveAndEnabled) KeepCaretInView();
    }

    void KeepCaretInView()
    {
        if (!Label.IsAlive()) return;
        var (layout, room) = (Label.Layout, Label.Rect.Rect);
        var line = layout.Lines[0].Bounds;
        float next = 0;
        if (line.Width > room.Width && room.Width > 20)
        {
            float at = layout.CaretAt(isEditing ? caret : 0).Position.X;
            next = Math.Clamp(shift, room.X + 10 - at, room.Right - 10 - at);
            next = Math.Clamp(next, room.Right - line.Right - 10, room.X - line.X);
        }
        if (next == shift) return;
        var step = new Vector2(next - shift, 0);
        shift = next;
        Label.Rect.AnchoredPosition += step;
        if (Cursor.IsAlive()) Cursor.Rect.AnchoredPosition += step;
    }
}
