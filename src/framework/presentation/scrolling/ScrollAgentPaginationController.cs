using Kestra.Vantrel;
using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>
/// Divides the content of a scroll agent into equal pages, and keeps the agent on one of them while it isn't being dragged. Columns count from
/// the left, rows from the top.
/// </summary>
public sealed class ScrollAgentPaginationController : VantrelInitializableBehaviour, IPaginationService, IScrollHandler
{
    [Inject] readonly ScrollAgent scrollAgent = null!;
    [Inject("content")] readonly UIRect content = null!;

    /// <summary>The part of the content that is divided into pages.</summary>
    [Inject("gridcontent")] readonly UIRect gridContent = null!;

    readonly DiscernibleStruct<int> activeRow = new(), activeColumn = new();
    PaginationConfig paginationConfig = new();
    WheelNotches wheel;
    bool isListening;

    /// <param name="normalizedPageTurnBuffer">How far a drag must reach into another page to make it the active one. 1 is the page's centre.</param>
    public sealed class PaginationConfig(int rows = 1, int columns = 1, bool allowMultipageSkips = true, float normalizedPageTurnBuffer = 0)
    {
        public int Rows { get; set; } = Math.Max(1, rows);
        public int Columns { get; set; } = Math.Max(1, columns);

        /// <summary>Whether the view can skip pages after the finger is lifted. If false, it turns at most one more page then.</summary>
        public bool AllowMultipageSkips { get; set; } = allowMultipageSkips;
        public float NormalizedPageTurnBuffer { get; set; } = Math.Clamp(normalizedPageTurnBuffer, 0, 1);
    }

    public event Action? OnReconfigure;

    public IDiscernibleValue<int> ActiveRow => activeRow;
    public IDiscernibleValue<int> ActiveColumn => activeColumn;
    public int TotalRows => paginationConfig.Rows;
    public int TotalColumns => paginationConfig.Columns;

    public Rect? PaginatedBounds
    {
        get
        {
            if (!IsInitialized || scrollAgent.IsDragging.Current) return null;
            var grid = gridContent.Rect;
            var size = grid.Size / new Vector2(TotalColumns, TotalRows);
            var corner = new Vector2(grid.X + activeColumn.Current * size.X, grid.Top - (activeRow.Current + 1) * size.Y);
            var (min, max) = (Convert(corner, gridContent, content), Convert(corner + size, gridContent, content));
            return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    public void SetActiveRow(int value, bool snapTo = false) => SetActive(activeRow, value, TotalRows, snapTo);
    public void SetActiveColumn(int value, bool snapTo = false) => SetActive(activeColumn, value, TotalColumns, snapTo);

    /// <summary>Moves to the active page at once.</summary>
    public void SnapTo()
    {
        if (PaginatedBounds is { } page) scrollAgent.FocusOn(page.Center);
    }

    /// <summary>If the configuration is null, the content is a single page.</summary>
    public void Reconfigure(PaginationConfig? config, bool snapTo = false)
    {
        paginationConfig = config ?? new();
        activeColumn.UpdateValue(Math.Min(activeColumn.Current, TotalColumns - 1));
        activeRow.UpdateValue(Math.Min(activeRow.Current, TotalRows - 1));
        if (snapTo) SnapTo();
        OnReconfigure?.Invoke();
    }

    /// <summary>Each notch of the mouse wheel turns a page.</summary>
    public void Scrolled(PointerEvent pointer)
    {
        int step = -wheel.Turn(pointer.ScrollDelta.Y);
        if (step == 0) return;
        if (TotalRows > 1) SetActiveRow(Math.Clamp(activeRow.Current + step, 0, TotalRows - 1));
        else SetActiveColumn(Math.Clamp(activeColumn.Current + step, 0, TotalColumns - 1));
    }

    protected override void InitializedThenEnabled()
    {
        base.InitializedThenEnabled();
        scrollAgent.FramePosition.OnValueChanged += FollowDrag;
        scrollAgent.OnPlayerReleasedDrag += ChooseRestingPage;
        isListening = true;
    }

    protected override void Deactivated()
    {
        if (!isListening) return;
        scrollAgent.FramePosition.OnValueChanged -= FollowDrag;
        scrollAgent.OnPlayerReleasedDrag -= ChooseRestingPage;
        isListening = false;
    }

    void FollowDrag()
    {
        if (scrollAgent.IsDragging.Current) UpdateActivePage(scrollAgent.FramePosition.Current, mayClampSkips: false, mayBufferPageTurns: true);
    }

    void ChooseRestingPage(Vector2 position) => UpdateActivePage(position, mayClampSkips: true, mayBufferPageTurns: false);

    void UpdateActivePage(Vector2 position, bool mayClampSkips, bool mayBufferPageTurns)
    {
        var grid = gridContent.Rect;
        var relativePosition = Vector2.Clamp((Convert(position, content, gridContent) - grid.Min) / grid.Size, Vector2.Zero, Vector2.One);
        bool clampsSkips = mayClampSkips && !paginationConfig.AllowMultipageSkips;
        float buffer = mayBufferPageTurns ? paginationConfig.NormalizedPageTurnBuffer : -1;
        Turn(activeColumn, relativePosition.X * TotalColumns, TotalColumns, clampsSkips, buffer);
        Turn(activeRow, (1 - relativePosition.Y) * TotalRows, TotalRows, clampsSkips, buffer);
    }

    /// <summary>If the buffer is negative, a page turns as soon as the position is on another one.</summary>
    static void Turn(DiscernibleStruct<int> active, float position, int count, bool clampsSkips, float buffer)
    {
        if (buffer >= 0 && MathF.Abs(active.Current + .5f - position) <= .5f + buffer / 2) return;
        int first = clampsSkips ? Math.Max(0, active.Current - 1) : 0, last = clampsSkips ? Math.Min(count - 1, active.Current + 1) : count - 1;
        active.UpdateValue(Math.Clamp((int)MathF.Floor(position), first, last));
    }

    /// <summary>If there is no such page, the first one becomes active, and the view doesn't snap to it.</summary>
    void SetActive(DiscernibleStruct<int> active, int value, int count, bool snapTo)
    {
        bool isValid = value >= 0 && value < count;
        active.UpdateValue(isValid ? value : 0);
        if (isValid && snapTo) SnapTo();
    }

    static Vector2 Convert(Vector2 point, Transform from, Transform to)
    {
        var local = to.ToLocal(from.ToWorld(new(point, 0)));
        return new(local.X, local.Y);
    }
}
