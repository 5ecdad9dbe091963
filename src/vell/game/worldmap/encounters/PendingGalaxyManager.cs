namespace Vell.Game.WorldMap;

/// <summary>Carries the chosen galaxy into the map scene.</summary>
public sealed class PendingGalaxyManager(VellGalaxyMapDatabase galaxyDB)
{
    IWorldMapData? pendingGalaxy;

    public GameMode GameMode { get; set; } = GameMode.WorldMapStory;
    public bool HasPendingGalaxy => pendingGalaxy != null;

    /// <summary>The training galaxy until somebody chose one. A circus that has left makes way for the one that came.</summary>
    public IWorldMapData PendingGalaxy
    {
        get
        {
            if (pendingGalaxy != null) return pendingGalaxy = galaxyDB.GetGalaxyForId(pendingGalaxy.GalaxyId) ?? pendingGalaxy;
            Snitch.LogWarning("No pending galaxy! Loading main story galaxy by default!");
            return pendingGalaxy = galaxyDB.MapTraining!;
        }
        set => pendingGalaxy = value;
    }

    public void SetPendingGalaxy(WorldMapData pendingGalaxy, GameMode gameMode) => (PendingGalaxy, GameMode) = (pendingGalaxy, gameMode);
}
