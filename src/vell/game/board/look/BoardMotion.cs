using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>
/// Animates the board's tiles: tells each tile's picture in every frame what its tile does, and raises events when one lands or bursts.
/// </summary>
/// <remarks>Runs after the tiles have moved.</remarks>
[CallbackOrder(Late = 50)]
public sealed class BoardMotion : Component
{
    /// <summary>How far the finger can pull a tile out of its cell while the next cell doesn't take it, in cells.</summary>
    const float MaxPull = .8f;

    /// <summary>
    /// How much stronger a burst is for each matched tile beyond three and for each earlier match of the cascade, and how strong it can be at
    /// most.
    /// </summary>
    const float PowerPerTile = .15f, PowerPerMatch = .1f, MaxPower = 1.7f;

    [Inject] readonly GridBehaviour grid = null!;
    [Inject] readonly CellDragHandler dragHandler = null!;

    /// <summary>How many matches the player's last move has caused so far.</summary>
    public int Cascade { get; private set; }

    /// <summary>Raised when a tile has landed, with the strength of its impact from 0 to 1.</summary>
    public event Action<MatchTile, float>? OnLanded;

    /// <summary>Raised when a matched tile bursts.</summary>
    public event Action<MatchTile>? OnBurst;

    protected override void Created()
    {
        grid.OnMatchHandler += (_, kinds) =>
        {
            Cascade++;
            foreach (var tiles in kinds.Values) SetBurstPower(tiles);
        };
        // Each move begins a cascade of its own, even if the player is so fast that the board never settles in between.
        dragHandler.CellDroppedHandler += (_, _) => Cascade = 0;
    }

    protected override void Frame()
    {
        if (Cascade > 0 && grid.BoardIsSettled) Cascade = 0;
    }

    protected override void LateFrame()
    {
        if (grid.Grid == null) return;
        float seconds = World.Time.Delta;
        foreach (var cell in grid.Grid.GameBoard)
        {
            if (cell.CellTile is not MatchTile { Look: { } look } tile) continue;
            if (tile.MatchInProgress) look.Match(tile, seconds);
            else if (GetTouch(cell) is not { } touch) look.Follow(tile, cell, GetLookBelow(cell), grid.LocalSpacing, seconds);
            else if (touch.CurrentCell == null) look.Press(tile, cell, To2D(touch.Point - touch.PressPoint), grid.LocalSpacing, seconds);
            else look.Hang(tile, cell, ClampPull(cell, touch.Point), seconds);

            if (look.Impact > 0) OnLanded?.Invoke(tile, look.Impact);
            if (look.IsBursting) OnBurst?.Invoke(tile);
        }
    }

    void SetBurstPower(IReadOnlyList<Tile> tiles)
    {
        float power = MathF.Min(MaxPower, 1 + PowerPerTile * (tiles.Count - 3) + PowerPerMatch * (Cascade - 1));
        foreach (var tile in tiles)
            if (tile is MatchTile { Look: { } look }) look.Power = power;
    }

    TileLook? GetLookBelow(Cell cell) => (grid.GetCell(cell.CellCoordinate.x, cell.CellCoordinate.y - 1)?.CellTile as MatchTile)?.Look;

    /// <summary>Returns the touch that holds or presses the tile in a cell. Null if there is none.</summary>
    CellTouchInfo? GetTouch(Cell cell)
    {
        foreach (var touch in dragHandler.touchManager.TouchInfoForID.Values)
            if ((touch.CurrentCell ?? touch.DragStart) == cell) return touch;
        return null;
    }

    /// <summary>Returns where the finger is, but at most <see cref="MaxPull"/> away from the cell.</summary>
    Vector2 ClampPull(Cell cell, Vector3 finger)
    {
        var centre = cell.Transform.Position;
        var offset = To2D(finger - centre);
        float length = offset.Length(), maxLength = MaxPull * grid.LocalSpacing;
        return To2D(centre) + (length > maxLength ? offset * (maxLength / length) : offset);
    }

    static Vector2 To2D(Vector3 point) => new(point.X, point.Y);
}
