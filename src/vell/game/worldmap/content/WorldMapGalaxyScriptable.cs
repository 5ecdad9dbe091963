namespace Vell.Game.WorldMap;

/// <summary>The content file of a galaxy. When the galaxy closes depends on its bundle, so only the <see cref="WorldMapData"/> made from it has an expiry date.</summary>
[LiveContent]
public sealed class WorldMapGalaxyScriptable : Asset, IWorldMapData
{
    [Authored] internal string galaxyId = "";
    [Authored] public string LocalizedId { get; init; } = "";
    [Authored] public bool SaveDataExpiresWithAssetBundle { get; init; }
    [Authored] internal WorldMapZoneScriptable[] zones = [];
    [Authored] public CharacterAssetHighRes ButtonSprite { get; init; } = new();
    [Authored] public WeakAssetReference ButtonBgWeakAsset { get; init; } = new();

    public string GalaxyId => WorldMapData.NameOrUnidentified(galaxyId);
    public IWorldMapZoneData[] Zones => zones;
    public DateTime? ExpiryDate => null;
    public bool HasExpiryDate => false;

    public IWorldMapZoneData? GetZoneForId(string zoneId) => WorldMapData.FindZone(zones, zoneId);
}
