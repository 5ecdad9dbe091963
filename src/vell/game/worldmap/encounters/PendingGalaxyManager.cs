namespace Vell.Game.WorldMap;

/// <summary>Carries the chosen galaxy into the map scene.</summary>
public sealed class PendingGalaxyManager(VellGalaxyMapDatabase galaxyDB)
{
    IWorldMapData? pendingGalaxy;

    public GameMode GameMode { get; set; } = GameMode.WorldMapStory;
    public bool HasPendingGalaxy => pendingGalaxy != null;

    /// <summary>
    /// The chosen galaxy. If there is none, reading this property chooses the training galaxy, or returns null if the build doesn't contain that. If the
    /// circus was chosen, which is newly generated every few days, this is always the current one.
    /// </summary>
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
