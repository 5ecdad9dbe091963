namespace Vell.Engine;

/// <summary>An entry of a <see cref="DropDown"/>.</summary>
public readonly record struct DropDownOption(string Text, Sprite? Picture = null)
{
    public static implicit operator DropDownOption(string text) => new(text);
}

/// <summary>A field that shows the selected option. A tap opens the list of all options.</summary>
public sealed class DropDown : Selectable, ISubmitHandler, ICancelHandler
{
    [Authored] List<DropDownOption> options = [];
    int selectedIndex;

    [Authored] public Label? Caption;
    [Authored] public Image? Picture;

    /// <summary>
    /// The rows of the list, which opens below or above the field. Each is a button with a label and perhaps an image named "Picture".
    /// </summary>
    [Authored] public RowList? Rows;
    [Authored] public UIRect? List;
    [Authored] public float MaxHeight = 800;

    /// <summary>Raised on every change, whether by the player or by code.</summary>
    public event Action<int>? OnChanged;

    public IReadOnlyList<DropDownOption> Options => options;
    public bool IsOpen => List.IsAlive() && List.Object.IsActive;

    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
            if (selectedIndex == value) return;
            selectedIndex = value;
            ShowSelected();
            OnChanged?.Invoke(value);
        }
    }

    public void Add(params IEnumerable<DropDownOption> newOptions)
    {
        options.AddRange(newOptions);
        ShowSelected();
    }

    /// <summary>Removes all options without raising <see cref="OnChanged"/>.</summary>
    public void Clear()
    {
        Close();
        options.Clear();
        selectedIndex = 0;
        ShowSelected();
    }

    public void Open()
    {
        if (IsOpen || options.Count == 0 || !List.IsAlive() || !Rows.IsAlive()) return;
        List.Object.SetActive(true);
        Rows.Show(options.Count, FillRow, PrepareRow);
        PlaceList();
        List.Object.Get<Animator>()?.Restart();
        EventSystem.Current?.Select(Object);
    }

    public void Close()
    {
        if (IsOpen) List!.Object.SetActive(false);
    }

    public void Submitted(UIEvent data) => Open();

    public void Canceled(UIEvent data)
    {
        if (!IsOpen) return;
        Close();
        // Keeps Escape from also closing the screen.
        World.Input.KeysPressed.Remove(Key.Escape);
    }

    protected override void Tapped(PointerEvent pointer)
    {
        if (IsOpen) Close();
        else Open();
        // The second half of a double tap would undo the first.
        IgnoreSecondTap();
    }

    protected override void Activated()
    {
        base.Activated();
        Close();
        ShowSelected();
    }

    /// <summary>Selects the field again: scrolling the open list deselects it, and it would no longer receive Escape.</summary>
    protected override void Animate()
    {
        base.Animate();
        if (IsOpen && EventSystem.Current is { Selected: null } events) events.Select(Object);
    }

    void PrepareRow(SceneObject row)
    {
        if (row.Get<Button>() is { } button) button.OnClick += () => Choose(Rows!.IndexOf(row));
    }

    void FillRow(SceneObject row, int index)
    {
        if (row.GetInChildren<Label>(includeInactive: true) is { } label)
        {
            label.Text = options[index].Text;
            label.Color = index == selectedIndex ? new(1, .91f, .66f) : Color.White;
        }
        ShowPicture(row.Transform.Find("Picture")?.Object.Get<Image>(), options[index].Picture);
    }

    void Choose(int index)
    {
        Close();
        SelectedIndex = index;
    }

    /// <summary>Places the list below the field, or above it if there isn't enough room on the screen.</summary>
    void PlaceList()
    {
        var field = Object.GetOrCreateRect();
        // The height of all rows and of the frame around them.
        float height = Math.Min(MaxHeight, Rows!.Object.GetOrCreateRect().Rect.Height + List!.Rect.Height - ListWindow.Rect.Height);
        bool isAbove = Object.GetInParents<Canvas>()?.Root.Rect is { } screen
            && screen.ToLocal(field.ToWorld(new(0, field.Rect.Y, 0))).Y - height < screen.Rect.Y;
        (List.AnchorMin, List.AnchorMax) = isAbove ? (new(0, 1), new(1, 1)) : (new Vector2(0, 0), new Vector2(1, 0));
        List.Pivot = new(.5f, isAbove ? 0 : 1);
        (List.AnchoredPosition, List.SizeDelta) = (Vector2.Zero, new(0, height));
        // Scrolls so that the selected row is in the middle.
        if (Rows.GetInParents<ScrollView>() is not { } scroll) return;
        float window = ListWindow.Rect.Height, hiddenHeight = Rows.Object.GetOrCreateRect().Rect.Height - window;
        scroll.VerticalPosition = hiddenHeight <= 0 ? 1 : 1 - Math.Clamp((Rows.CenterOf(selectedIndex).Y - window / 2) / hiddenHeight, 0, 1);
    }

    /// <summary>The visible area for the rows.</summary>
    UIRect ListWindow => Rows!.Transform.Parent as UIRect ?? List!;

    void ShowSelected()
    {
        var selectedOption = selectedIndex < options.Count ? options[selectedIndex] : new("");
        if (Caption.IsAlive()) Caption.Text = selectedOption.Text;
        ShowPicture(Picture, selectedOption.Picture);
    }

    static void ShowPicture(Image? image, Sprite? picture)
    {
        if (!image.IsAlive()) return;
        image.Sprite = picture;
        image.Object.SetActive(picture != null);
    }
}
