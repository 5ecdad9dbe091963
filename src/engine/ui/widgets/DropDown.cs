namespace Vell.Engine;

/// <summary>An entry of a <see cref="DropDown"/>.</summary>
public readonly record struct DropDownOption(string Text, Sprite? Picture = null)
{
    public static implicit operator DropDownOption(string text) => new(text);
}

/// <summary>Shows the chosen option; a tap opens the list of all.</summary>
public sealed class DropDown : Selectable, ISubmitHandler, ICancelHandler
{
    [Authored] List<DropDownOption> options = [];
    int selectedIndex;

    [Authored] public Label? Caption;
    [Authored] public Image? Picture;

    /// <summary>Opens below or above the field; its rows are buttons with a label and perhaps an image named "Picture".</summary>
    [Authored] public RowList? Rows;
    [Authored] public UIRect? List;
    [Authored] public float MaxHeight = 800;

    /// <summary>Tells of every change, by finger or by code.</summary>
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

    public void Add(params IEnumerable<DropDownOption> more)
    {
        options.AddRange(more);
        ShowSelected();
    }

    /// <summary>Empties the list; nobody is told.</summary>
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
        World.Input.KeysPressed.Remove(Key.Escape);
    }

    protected override void Tapped(PointerEvent pointer)
    {
        if (IsOpen) Close();
        else Open();
        IgnoreSecondTap();
    }

    protected override void Activated()
    {
        base.Activated();
        Close();
        ShowSelected();
    }

    /// <summary>Scrolling the open list deselects the field, which then would not hear of Escape.</summary>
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
        Show(row.Transform.Find("Picture")?.Object.Get<Image>(), options[index].Picture);
    }

    void Choose(int index)
    {
        Close();
        SelectedIndex = index;
    }

    /// <summary>Below the field, or above it where the screen ends.</summary>
    void PlaceList()
    {
        var field = Object.GetOrCreateRect();
        float height = Math.Min(MaxHeight, Rows!.Object.GetOrCreateRect().Rect.Height + List!.Rect.Height - ListWindow.Rect.Height);
        bool isAbove = Object.GetInParents<Canvas>()?.Root.Rect is { } screen
            && screen.ToLocal(field.ToWorld(new(0, field.Rect.Y, 0))).Y - height < screen.Rect.Y;
        (List.AnchorMin, List.AnchorMax) = isAbove ? (new(0, 1), new(1, 1)) : (new Vector2(0, 0), new Vector2(1, 0));
        List.Pivot = new(.5f, isAbove ? 0 : 1);
        (List.AnchoredPosition, List.SizeDelta) = (Vector2.Zero, new(0, height));
        if (Rows.GetInParents<ScrollView>() is not { } scroll) return;
        float window = ListWindow.Rect.Height, hidden = Rows.Object.GetOrCreateRect().Rect.Height - window;
        scroll.VerticalPosition = hidden <= 0 ? 1 : 1 - Math.Clamp((Rows.CenterOf(selectedIndex).Y - window / 2) / hidden, 0, 1);
    }

    UIRect ListWindow => Rows!.Transform.Parent as UIRect ?? List!;

    void ShowSelected()
    {
        var shown = selectedIndex < options.Count ? options[selectedIndex] : new("");
        if (Caption.IsAlive()) Caption.Text = shown.Text;
        Show(Picture, shown.Picture);
    }

    static void Show(Image? image, Sprite? picture)
    {
        if (!image.IsAlive()) return;
        image.Sprite = picture;
        image.Object.SetActive(picture != null);
    }
}
