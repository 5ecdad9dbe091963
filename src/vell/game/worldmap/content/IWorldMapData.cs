namespace Vell.Game.WorldMap;

/// <summary>A galaxy: its zones in the order of play.</summary>
public interface IWorldMapData
{
    string GalaxyId { get; }

    /// <summary>The id of the text with the galaxy's name.</summary>
    string LocalizedId { get; }

    /// <summary>Has no effect: the progress in a galaxy that closes is always deleted.</summary>
    bool SaveDataExpiresWithAssetBundle { get; }

    /// <summary>The background of the button that opens the galaxy.</summary>
    WeakAssetReference ButtonBgWeakAsset { get; }
    IWorldMapZoneData[] Zones { get; }

    /// <summary>The picture on the button that opens the galaxy.</summary>
    CharacterAssetHighRes ButtonSprite { get; }

    /// <summary>Ignores upper and lower case.</summary>
    IWorldMapZoneData? GetZoneForId(string zoneId);

    /// <summary>Null if the galaxy never closes.</summary>
    DateTime? ExpiryDate { get; }
    bool HasExpiryDate { get; }
}
