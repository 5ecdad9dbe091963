using Kestra.Vantrel;
using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>Divides what a view scrolls over into pages and keeps the one that it rests on.</summary>
public class ScrollAgentPaginationController : VantrelInitializableBehaviour
{
    readonly DiscernibleStruct<int> activeRow = new(0);
    readonly DiscernibleStruct<int> activeColumn = new(0);
    PaginationConfig paginationConfig = new();

    public sealed class PaginationConfig(int rows = 1, int columns = 1)
    {
        public int Rows { get; set; } = Math.Max(1, rows);
        public int Columns { get; set; } = Math.Max(1, columns);
    }

    public event Action? OnReconfigure;

    public int TotalRows => paginationConfig.Rows;
    public int TotalColumns => paginationConfig.Columns;
    public IDiscernibleValue<int> ActiveRow => activeRow;
    public IDiscernibleValue<int> ActiveColumn => activeColumn;

    /// <summary>There is no such row: the first one.</summary>
    public void SetActiveRow(int value) => activeRow.UpdateValue(value >= 0 && value < TotalRows ? value : 0);

    /// <inheritdoc cref="SetActiveRow"/>
    public void SetActiveColumn(int value) => activeColumn.UpdateValue(value >= 0 && value < TotalColumns ? value : 0);

    public void Reconfigure(PaginationConfig config)
    {
        paginationConfig = config;
        activeRow.UpdateValue(Math.Clamp(activeRow.Current, 0, Math.Max(0, TotalRows - 1)));
        activeColumn.UpdateValue(Math.Clamp(activeColumn.Current, 0, Math.Max(0, TotalColumns - 1)));
        OnReconfigure?.Invoke();
    }
}
