using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Shows the board's tiles: tells each picture every frame what its tile does, and others when one lands or bursts.</summary>
[CallbackOrder(Late = 50)]
public sealed class BoardMotion : Component
{
    /// <summary>How far the finger can pull a tile out of its cell while the next one does not take it, in cells.</summary>
    const float Reach = .8f;

    [Inject] readonly GridBehaviour grid = null!;
    [Inject] readonly CellDragHandler fingers = null!;

    /// <summary>A tile has hit the ground, this hard: from 0 to 1.</summary>
    public event Action<MatchTile, float>? OnLanded;

    /// <summary>A matched tile bursts.</summary>
    public event Action<MatchTile>? OnBurst;

    protected override void LateFrame()
    {
        if (grid.Grid == null) return;
        float seconds = World.Time.Delta;
        foreach (var cell in grid.Grid.GameBoard)
        {
            if (cell.CellTile is not MatchTile { Look: { } look } tile) continue;
            if (tile.MatchInProgress) look.Match(tile, seconds);
            else if (TouchOf(cell) is not { } touch) look.Follow(tile, cell, grid.LocalSpacing, seconds);
            else if (touch.CurrentCell == null) look.Press(tile, cell, grid.LocalSpacing, seconds);
            else look.Hang(tile, cell, Reachable(cell, touch.Point), seconds);

            if (look.Impact > 0) OnLanded?.Invoke(tile, look.Impact);
            if (look.Bursts) OnBurst?.Invoke(tile);
        }
    }

    CellTouchInfo? TouchOf(Cell cell)
    {
        foreach (var touch in fingers.touchManager.TouchInfoForID.Values)
            if ((touch.CurrentCell ?? touch.DragStart) == cell) return touch;
        return null;
    }

    Vector2 Reachable(Cell cell, Vector3 finger)
    {
        var centre = cell.Transform.Position;
        var way = new Vector2(finger.X - centre.X, finger.Y - centre.Y);
        float length = way.Length(), reach = Reach * grid.LocalSpacing;
        return new Vector2(centre.X, centre.Y) + (length > reach ? way * (reach / length) : way);
    }
}
