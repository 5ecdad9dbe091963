namespace Vell.Game.WorldMap;

/// <summary>A galaxy: its zones in the order of play.</summary>
public interface IWorldMapData
{
    string GalaxyId { get; }
    string LocalizedId { get; }

    /// <summary>Means nothing here: what was won in a galaxy that closes is always forgotten.</summary>
    bool SaveDataExpiresWithAssetBundle { get; }
    WeakAssetReference ButtonBgWeakAsset { get; }
    IWorldMapZoneData[] Zones { get; }
    CharacterAssetHighRes ButtonSprite { get; }

    /// <summary>Upper and lower case don't count.</summary>
    IWorldMapZoneData? GetZoneForId(string zoneId);
    DateTime? ExpiryDate { get; }
    bool HasExpiryDate { get; }
}
