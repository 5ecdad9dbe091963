namespace Vell.Game.WorldMap;

public interface IZonePersistence
{
    WorldMapZoneSave? GetExistingZoneSave(string zoneId);

    /// <summary>The existing record, or else a new one.</summary>
    WorldMapZoneSave CreateZoneSave(string zoneId);
}
