namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>The current touches on the board by pointer ID.</summary>
public sealed class CellTouchManager
{
    public Dictionary<int, CellTouchInfo> TouchInfoForID { get; } = [];

    public void RegisterTouchInfo(int id, CellTouchInfo info) => TouchInfoForID.Add(id, info);

    /// <summary>Replaces an existing touch of the same pointer without releasing its lenses.</summary>
    public void ReplaceTouchInfo(int id, CellTouchInfo info) => TouchInfoForID[id] = info;

    public void DeregisterTouchInfo(int id)
    {
        GetTouchInfo(id).RemoveSelectedLens();
        TouchInfoForID.Remove(id);
    }

    public CellTouchInfo GetTouchInfo(int id) => TouchInfoForID[id];
    public bool HasTouchInfo(int id) => TouchInfoForID.ContainsKey(id);
    public bool TouchExist() => TouchInfoForID.Count > 0;

    /// <summary>Sets the cell that holds the dragged tile, not the one to which the tile should move.</summary>
    public void SetTouchCellTarget(int id, Cell cell) => GetTouchInfo(id).CurrentCell = cell;
}
