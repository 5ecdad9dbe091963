namespace Vell.Game.WorldMap;

public interface IZonePersistence
{
    WorldMapZoneSave? GetExistingZoneSave(string zoneId);

    /// <summary>Returns the existing record, or creates a new one.</summary>
    WorldMapZoneSave CreateZoneSave(string zoneId);
}
