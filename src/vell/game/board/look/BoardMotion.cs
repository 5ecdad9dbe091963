using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Shows the board's tiles: tells each picture every frame what its tile does, and others when one lands or bursts.</summary>
[CallbackOrder(Late = 50)]
public sealed class BoardMotion : Component
{
    /// <summary>How far the finger can pull a tile out of its cell while the next one does not take it, in cells.</summary>
    const float Reach = .8f;

    /// <summary>How much a tile's burst gains from each tile above three that matches with it, and from each match of the cascade before.</summary>
    const float MorePerTile = .15f, MorePerStep = .1f, Most = 1.7f;

    [Inject] readonly GridBehaviour grid = null!;
    [Inject] readonly CellDragHandler fingers = null!;

    /// <summary>How many matches came of the player's last move so far.</summary>
    public int Cascade { get; private set; }

    /// <summary>A tile has hit the ground, this hard: from 0 to 1.</summary>
    public event Action<MatchTile, float>? OnLanded;

    /// <summary>A matched tile bursts.</summary>
    public event Action<MatchTile>? OnBurst;

    protected override void Created()
    {
        grid.OnMatchHandler += (_, kinds) =>
        {
            Cascade++;
            foreach (var tiles in kinds.Values) SetBurstPower(tiles);
        };
        // Who plays fast never lets the board rest, yet each move begins a cascade of its own.
        fingers.CellDroppedHandler += (_, _) => Cascade = 0;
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
            else if (TouchOf(cell) is not { } touch) look.Follow(tile, cell, grid.LocalSpacing, seconds);
            else if (touch.CurrentCell == null) look.Press(tile, cell, To2D(touch.Point - touch.PressPoint), grid.LocalSpacing, seconds);
            else look.Hang(tile, cell, ClampToReach(cell, touch.Point), seconds);

            if (look.Impact > 0) OnLanded?.Invoke(tile, look.Impact);
            if (look.IsBursting) OnBurst?.Invoke(tile);
        }
    }

    void SetBurstPower(IReadOnlyList<Tile> tiles)
    {
        float power = MathF.Min(Most, 1 + MorePerTile * (tiles.Count - 3) + MorePerStep * (Cascade - 1));
        foreach (var tile in tiles)
            if (tile is MatchTile { Look: { } look }) look.Power = power;
    }

    CellTouchInfo? TouchOf(Cell cell)
    {
        foreach (var touch in fingers.touchManager.TouchInfoForID.Values)
            if ((touch.CurrentCell ?? touch.DragStart) == cell) return touch;
        return null;
    }

    Vector2 ClampToReach(Cell cell, Vector3 finger)
    {
        var centre = cell.Transform.Position;
        var way = To2D(finger - centre);
        float length = way.Length(), reach = Reach * grid.LocalSpacing;
        return To2D(centre) + (length > reach ? way * (reach / length) : way);
    }

    static Vector2 To2D(Vector3 point) => new(point.X, point.Y);
}
