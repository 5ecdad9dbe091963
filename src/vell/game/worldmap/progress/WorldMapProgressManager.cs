namespace Vell.Game.WorldMap;

/// <summary>The player's progress in every galaxy.</summary>
public sealed class WorldMapProgressManager(VellGalaxyMapDatabase galaxyDatabase)
{
    readonly Dictionary<string, WorldMapProgress> progressByMap = [];

    /// <param name="mapId">Null if a content file names no node.</param>
    public WorldMapProgress? GetExistingMapProgress(string? mapId) => progressByMap.GetValueOrDefault(mapId ?? "");

    /// <summary>Null if the galaxy doesn't exist, or no longer exists.</summary>
    public WorldMapProgress? GetOrCreateMapProgress(string mapId)
    {
        if (GetExistingMapProgress(mapId) is { } existing) return existing;
        if (galaxyDatabase.GetGalaxyForId(mapId) is not { } galaxy) return null;
        Snitch.Log($"No existing save data found for map: {mapId}. Creating new...");
        return progressByMap[mapId] = new(galaxy);
    }

    /// <summary>Deletes everything about the galaxy, including the results that the map has yet to show.</summary>
    public void DeleteLocalMapProgress(string mapId) => progressByMap.Remove(mapId);
}
