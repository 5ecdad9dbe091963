using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>Chooses the next tile for the board, and takes used tiles back.</summary>
public sealed class TileManager : Component, ITileProducer, ITileConsumer, ITileTapMessaging
{
    [Inject] readonly MatchTile.VellTileCreationFactory tileCreationsFactory = null!;

    readonly Queue<VellTileCreationMeta> forcedTilesDrop = new();
    float tileSize = 1;

    public event TileTappedDelegate? OnTileTappedHandler;

    /// <summary>The normal kinds of tiles.</summary>
    [Authored] public List<VellTileData> SystemTiles = [];

    /// <summary>Kinds that aliens may bring to the board later. Their art is created in advance as well.</summary>
    [Authored] public List<VellTileData> AlienTypeTiles = [];

    /// <summary>Special kinds. A kind that is listed twice appears twice as often.</summary>
    [Authored] public List<VellTileData> ExtraTiles = [];

    /// <summary>How likely the next tile is a special one, from 0 to 1.</summary>
    [Authored] public float extraTileDropChanceNormalized;
    [Authored] public int prewarmAmount = 20;

    public void SetTileSize(float tileSize) => this.tileSize = tileSize;

    Tile ITileProducer.RequestTile(Transform parent, IReadOnlyList<TileID> exclude) => RequestTile(parent, exclude);
    Tile ITileProducer.RequestSystemTile(Transform parent, int tileNumber) => RequestSystemTile(parent, tileNumber);

    public MatchTile RequestTile(Transform parent, IReadOnlyList<TileID> exclude) =>
        RequestSpecificTile(parent, forcedTilesDrop.Count > 0 ? forcedTilesDrop.Dequeue() : new(ownerId: null, ChooseKind(exclude)));

    public MatchTile RequestSystemTile(Transform parent, int tileNumber)
    {
        if (tileNumber >= SystemTiles.Count)
            throw new ArgumentOutOfRangeException(null, "System Tile for tile number: " + tileNumber + " does not exist");
        return RequestSpecificTile(parent, new(ownerId: null, SystemTiles[tileNumber]));
    }

    public MatchTile RequestSpecificTile(Transform parent, VellTileCreationMeta meta)
    {
        var tile = tileCreationsFactory.Create(parent, new(tileSize, meta.TileData, meta.OwnerId));
        tile.OnTileTappedHandler += RelayTap;
        return tile;
    }

    public void ConsumeTile(Tile tile)
    {
        tile.OnTileTappedHandler -= RelayTap;
        tileCreationsFactory.Return((MatchTile)tile);
    }

    /// <summary>Makes this tile come before any random one.</summary>
    public void ForceNextTile(VellTileCreationMeta meta) => forcedTilesDrop.Enqueue(meta);

    public void ClearSystemTiles() => SystemTiles.Clear();
    public void AddSystemTile(VellTileData tile) => SystemTiles.Add(tile);

    public void SetupExtraTiles(IExtraTileSettings settings)
    {
        SetExtraTileChance(settings.ExtraTileChanceNormalized);
        ExtraTiles.AddRange(settings.ExtraTiles);
    }

    public void SetExtraTileChance(float chance) => extraTileDropChanceNormalized = chance;
    public void AddExtraTile(VellTileData tile) => ExtraTiles.Add(tile);
    public void RemoveExtraTile(VellTileData tile) => ExtraTiles.Remove(tile);

    public void PrewarmTiles()
    {
        foreach (var tile in SystemTiles.Concat(AlienTypeTiles).Concat(ExtraTiles))
            tileCreationsFactory.PrewarmTile(new(tileSize, tile, ownerID: null), prewarmAmount);
    }

    VellTileData ChooseKind(IReadOnlyList<TileID> exclude)
    {
        if (ExtraTiles.Count > 0 && World.Random.Value < extraTileDropChanceNormalized) return ExtraTiles[World.Random.Range(0, ExtraTiles.Count)];
        int allowedCount = 0;
        foreach (var tile in SystemTiles)
            if (!exclude.Contains(tile.TileID)) allowedCount++;
        // If there are only a few kinds, all of them may be excluded. Then a match by chance is better than an empty cell.
        if (allowedCount == 0) return SystemTiles[World.Random.Range(0, SystemTiles.Count)];
        int skipCount = World.Random.Range(0, allowedCount);
        return SystemTiles.First(tile => !exclude.Contains(tile.TileID) && skipCount-- == 0);
    }

    void RelayTap(Tile tile) => OnTileTappedHandler?.Invoke(tile);
}
