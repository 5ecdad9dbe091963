/*
 * Holds the values of a galaxy, whether code supplies them in a Config or another IWorldMapData
 * does. The constructor for the latter fills a Config and passes it on, taking the expiry date
 * from its own parameter and not from the source. The static helpers keep the rules for ids in one
 * place, because WorldMapGalaxyScriptable uses them too.
 */
namespace Vell.Game.WorldMap;

/// <summary>
/// A galaxy in the form that the game uses. It comes from a content file, and may then expire with its bundle, or it is put together by code.
/// </summary>
public sealed class WorldMapData : IWorldMapData
{
    const string Unidentified = "unidentified";

    public WorldMapData(in Config config)
    {
        GalaxyId = config.GalaxyId;
        LocalizedId = config.LocalizedId;
        SaveDataExpiresWithAssetBundle = config.SaveDataExpiresWithAssetBundle;
        ButtonBgWeakAsset = config.ButtonBgWeakAsset;
        Zones = config.Zones;
        ButtonSprite = config.ButtonSprite;
        ExpiryDate = config.ExpiryDate;
    }

    public WorldMapData(IWorldMapData galaxyScriptable, DateTime? expiryDate) : this(new Config
    {
        GalaxyId = galaxyScriptable.GalaxyId,
        LocalizedId = galaxyScriptable.LocalizedId,
        SaveDataExpiresWithAssetBundle = galaxyScriptable.SaveDataExpiresWithAssetBundle,
        ButtonBgWeakAsset = galaxyScriptable.ButtonBgWeakAsset,
        Zones = galaxyScriptable.Zones,
        ButtonSprite = galaxyScriptable.ButtonSprite,
        ExpiryDate = expiryDate,
    })
    { }

    public struct Config
    {
        public string GalaxyId;
        public string LocalizedId;
        public bool SaveDataExpiresWithAssetBundle;
        public WeakAssetReference ButtonBgWeakAsset;
        public IWorldMapZoneData[] Zones;
        public CharacterAssetHighRes ButtonSprite;
        public DateTime? ExpiryDate;
    }

    public string GalaxyId { get; }
    public string LocalizedId { get; }
    public bool SaveDataExpiresWithAssetBundle { get; }
    public WeakAssetReference ButtonBgWeakAsset { get; }
    public IWorldMapZoneData[] Zones { get; }
    public CharacterAssetHighRes ButtonSprite { get; }
    /// <summary>
    /// HasExpiryDate follows a change at once. VellGalaxyMapDatabase compares the date whenever
    /// LiveGalaxies is read, but decides only while adding a galaxy whether it belongs to that
    /// list, so a date set later doesn't put a permanent galaxy there.
    /// </summary>
    public DateTime? ExpiryDate { get; set; }
    public bool HasExpiryDate => ExpiryDate.HasValue;

    public IWorldMapZoneData? GetZoneForId(string zoneId) => FindZone(Zones, zoneId);

    /// <summary>
    /// An empty id becomes "unidentified", so two content files without an id clash in
    /// VellGalaxyMapDatabase, which keeps the first.
    /// </summary>
    internal static string NameOrUnidentified(string galaxyId) => galaxyId.Length > 0 ? galaxyId : Unidentified;

    /// <summary>
    /// Returns the first match in the order of play, or null: "ZONE_A" finds "zone_a".
    /// </summary>
    internal static IWorldMapZoneData? FindZone(IWorldMapZoneData[] zones, string zoneId) =>
        Array.Find(zones, zone => string.Equals(zone.Id, zoneId, StringComparison.OrdinalIgnoreCase));
}
