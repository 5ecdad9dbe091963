namespace Vell.Engine;

/// <summary>
/// A long list with few objects, on the content of a scroll view. Only the visible rows (or cards, in columns) have objects, which are
/// reused and filled again as the player scrolls.
/// </summary>
// After the scroll view has moved its content.
[CallbackOrder(Late = 1000)]
public sealed class RowList : Component
{
    readonly List<SceneObject> rows = [];

    /// <summary>The index of the entry that each row shows; -1 if the row is free.</summary>
    readonly List<int> indices = [];
    Action<SceneObject, int>? fill;
    Action<SceneObject>? prepare;
    ScrollView? scroll;

    /// <summary>The template for all rows, which also sets their size. It is used as the first row.</summary>
    [Authored] public SceneObject? Row;
    [Authored] public int Columns = 1;
    [Authored] public Vector2 Spacing;
    [Authored] public Padding Padding;

    /// <summary>The function that creates further rows. If null, they are copies of the first.</summary>
    public Func<SceneObject>? RowFactory { get; set; }

    public int Count { get; private set; }

    /// <summary>Shows this many entries. <paramref name="prepare"/> is called once for each row object, before it is first filled.</summary>
    public void Show(int count, Action<SceneObject, int> fill, Action<SceneObject>? prepare = null)
    {
        (Count, this.fill, this.prepare) = (count, fill, prepare);
        var content = Object.GetOrCreateRect();
        int lines = (count + Columns - 1) / Columns;
        content.SizeDelta = new(content.SizeDelta.X, Padding.Vertical + Math.Max(0, lines * (CellSize.Y + Spacing.Y) - Spacing.Y));
        RefreshRows();
    }

    /// <summary>Fills all visible rows again.</summary>
    public void RefreshRows()
    {
        for (int i = 0; i < indices.Count; i++) indices[i] = -1;
        if (Row.IsAlive() && rows.Count == 0) AddRow(Row);
        if (IsActiveAndEnabled) Update();
    }

    /// <summary>Returns the index of the entry that a row shows at the moment, or -1.</summary>
    public int IndexOf(SceneObject row) => rows.IndexOf(row) is var i and >= 0 ? indices[i] : -1;

    /// <summary>Returns the centre of an entry, in the content's units from its upper left corner.</summary>
    public Vector2 CenterOf(int index)
    {
        var step = CellSize + Spacing;
        return new Vector2(Padding.Left + index % Columns * step.X, Padding.Top + index / Columns * step.Y) + CellSize / 2;
    }

    protected override void Activated()
    {
        scroll = GetInParents<ScrollView>();
        // The template is hidden until there are entries.
        if (fill == null && Row.IsAlive()) Row.SetActive(false);
    }

    protected override void LateFrame() => Update();

    Vector2 CellSize => Row.IsAlive() ? ((UIRect)Row.Transform).SizeDelta : Vector2.One;

    void Update()
    {
        if (fill == null || rows.Count == 0) return;
        var (first, end) = GetVisibleRange();
        for (int i = 0; i < rows.Count; i++)
            if (indices[i] < first || indices[i] >= end) indices[i] = -1;
        for (int index = first; index < end; index++)
            if (!indices.Contains(index)) Fill(GetFreeRow(), index);
        for (int i = 0; i < rows.Count; i++) rows[i].SetActive(indices[i] >= 0);
    }

    (int First, int End) GetVisibleRange()
    {
        if ((scroll ??= GetInParents<ScrollView>(includeInactive: true))?.Window is not { } window) return (0, Count);
        float top = Object.GetOrCreateRect().Rect.Top - Padding.Top, step = Math.Max(1, CellSize.Y + Spacing.Y);
        int from = (int)MathF.Floor((top - window.Top) / step), to = (int)MathF.Ceiling((top - window.Y) / step);
        return (Math.Clamp(from * Columns, 0, Count), Math.Clamp(to * Columns, 0, Count));
    }

    int GetFreeRow()
    {
        int freeSlot = indices.IndexOf(-1);
        if (freeSlot >= 0) return freeSlot;
        var row = RowFactory?.Invoke() ?? CopyFirst();
        row.Transform.SetParent(Transform, keepWorldPlace: false);
        AddRow(row);
        return rows.Count - 1;
    }

    SceneObject CopyFirst()
    {
        var copy = Copier.Copy(Row!);
        (GetInParents<ObjectContext>()?.Container ?? Object.Scene?.Container)?.InjectTree(copy);
        return copy;
    }

    void AddRow(SceneObject row)
    {
        rows.Add(row);
        indices.Add(-1);
        prepare?.Invoke(row);
    }

    void Fill(int slot, int index)
    {
        indices[slot] = index;
        var rect = (UIRect)rows[slot].Transform;
        var center = CenterOf(index);
        rect.AnchorMin = rect.AnchorMax = new(0, 1);
        rect.AnchoredPosition = new(center.X + (rect.Pivot.X - .5f) * CellSize.X, -center.Y + (rect.Pivot.Y - .5f) * CellSize.Y);
        rows[slot].SetActive(true);
        fill!(rows[slot], index);
    }
}
