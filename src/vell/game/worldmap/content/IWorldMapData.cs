namespace Vell.Game.WorldMap;

/// <summary>A galaxy: its zones in the order of play.</summary>
public interface IWorldMapData
{
    string GalaxyId { get; }
    string LocalizedId { get; }

    /// <summary>Has no effect: the progress in a galaxy that closes is always deleted.</summary>
    bool SaveDataExpiresWithAssetBundle { get; }
    WeakAssetReference ButtonBgWeakAsset { get; }
    IWorldMapZoneData[] Zones { get; }
    CharacterAssetHighRes ButtonSprite { get; }

    /// <summary>Ignores upper and lower case.</summary>
    IWorldMapZoneData? GetZoneForId(string zoneId);
    DateTime? ExpiryDate { get; }
    bool HasExpiryDate { get; }
}
