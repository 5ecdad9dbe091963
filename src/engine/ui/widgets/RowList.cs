namespace Vell.Engine;

/// <summary>
/// Long lists with few objects: on the content of a scroll view, it has rows (or cards, in columns) only for what shows, and fills them
/// anew as they come into view.
/// </summary>
[CallbackOrder(Late = 1000)]
public sealed class RowList : Component
{
    readonly List<SceneObject> rows = [];
    readonly List<int> indices = [];
    Action<SceneObject, int>? fill;
    Action<SceneObject>? prepare;
    ScrollView? scroll;

    /// <summary>The model of all rows: the first of them, with its size. It is used itself, too.</summary>
    [Authored] public SceneObject? Row;
    [Authored] public int Columns = 1;
    [Authored] public Vector2 Spacing;
    [Authored] public Padding Padding;

    /// <summary>Where the further rows come from; unless it is set, they are copies of the first.</summary>
    public Func<SceneObject>? Source { get; set; }

    public int Count { get; private set; }

    /// <summary>Shows this many; <paramref name="made"/> is called once for each object, before it is first filled.</summary>
    public void Show(int count, Action<SceneObject, int> fill, Action<SceneObject>? made = null)
    {
        (Count, this.fill, this.prepare) = (count, fill, made);
        var content = Object.GetOrCreateRect();
        int lines = (count + Columns - 1) / Columns;
        content.SizeDelta = new(content.SizeDelta.X, Padding.Vertical + Math.Max(0, lines * (Cell.Y + Spacing.Y) - Spacing.Y));
        RefreshRows();
    }

    /// <summary>Fills what shows again.</summary>
    public void RefreshRows()
    {
        for (int i = 0; i < indices.Count; i++) indices[i] = -1;
        if (Row.IsAlive() && rows.Count == 0) Take(Row);
        if (IsActiveAndEnabled) Update();
    }

    /// <summary>Which entry a row stands for at the moment.</summary>
    public int IndexOf(SceneObject row) => rows.IndexOf(row) is var i and >= 0 ? indices[i] : -1;

    /// <summary>The middle of an entry, in the content's units from its upper left corner.</summary>
    public Vector2 CenterOf(int index)
    {
        var step = Cell + Spacing;
        return new Vector2(Padding.Left + index % Columns * step.X, Padding.Top + index / Columns * step.Y) + Cell / 2;
    }

    protected override void Activated()
    {
        scroll = GetInParents<ScrollView>();
        if (fill == null && Row.IsAlive()) Row.SetActive(false);
    }

    protected override void LateFrame() => Update();

    Vector2 Cell => Row.IsAlive() ? ((UIRect)Row.Transform).SizeDelta : Vector2.One;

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
        float top = Object.GetOrCreateRect().Rect.Top - Padding.Top, step = Math.Max(1, Cell.Y + Spacing.Y);
        int from = (int)MathF.Floor((top - window.Top) / step), to = (int)MathF.Ceiling((top - window.Y) / step);
        return (Math.Clamp(from * Columns, 0, Count), Math.Clamp(to * Columns, 0, Count));
    }

    int GetFreeRow()
    {
        int free = indices.IndexOf(-1);
        if (free >= 0) return free;
        var row = Source?.Invoke() ?? CopyFirst();
        row.Transform.SetParent(Transform, keepWorldPlace: false);
        Take(row);
        return rows.Count - 1;
    }

    SceneObject CopyFirst()
    {
        var copy = Copier.Copy(Row!);
        (GetInParents<ObjectContext>()?.Container ?? Object.Scene?.Container)?.InjectTree(copy);
        return copy;
    }

    void Take(SceneObject row)
    {
        rows.Add(row);
        indices.Add(-1);
        prepare?.Invoke(row);
    }

    void Fill(int slot, int index)
    {
        indices[slot] = index;
        var rect = (UIRect)rows[slot].Transform;
        var middle = CenterOf(index);
        rect.AnchorMin = rect.AnchorMax = new(0, 1);
        rect.AnchoredPosition = new(middle.X + (rect.Pivot.X - .5f) * Cell.X, -middle.Y + (rect.Pivot.Y - .5f) * Cell.Y);
        rows[slot].SetActive(true);
        fill!(rows[slot], index);
    }
}
