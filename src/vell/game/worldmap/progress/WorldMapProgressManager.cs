namespace Vell.Game.WorldMap;

/// <summary>The player's progress in every galaxy.</summary>
public sealed class WorldMapProgressManager(VellGalaxyMapDatabase galaxyDatabase)
{
    readonly Dictionary<string, WorldMapProgress> progressByMap = [];

    /// <param name="mapId">Null where a file names no node.</param>
    public WorldMapProgress? GetExistingMapProgress(string? mapId) => progressByMap.GetValueOrDefault(mapId ?? "");

    /// <summary>Null for a galaxy that doesn't exist (any more).</summary>
    public WorldMapProgress? GetOrCreateMapProgress(string mapId)
    {
        if (GetExistingMapProgress(mapId) is { } existing) return existing;
        if (galaxyDatabase.GetGalaxyForId(mapId) is not { } galaxy) return null;
        Snitch.Log($"No existing save data found for map: {mapId}. Creating new...");
        return progressByMap[mapId] = new(galaxy);
    }

    /// <summary>Forgets all about the galaxy, also what the map has yet to show.</summary>
    public void DeleteLocalMapProgress(string mapId) => progressByMap.Remove(mapId);
}
