/*
 * Loads the game's definitions when constructed and indexes them by id for the lifetime of the
 * object. The constructor fills one dictionary per kind through ById, which stops at a duplicate
 * id. The lookup methods all go through Find, which answers an unknown or missing id with null, so
 * callers must handle null.
 */
namespace Vell.Game.Model;

/// <summary>
/// All collectable items, alien types and battlefields by id. Release builds load heroes, aliens, crystals and sets (a hero with an alien) only from the
/// "Production" folders.
/// </summary>
public sealed class VellScriptableDatabase
{
    const string Root = "ScriptableObjects/";

    public VellScriptableDatabase(World world, IReleaseBuildService build)
    {
        // Equipment, alien types and environments don't get this suffix, so they load from the
        // same folders in every build.
        string production = build.IsReleaseBuild ? "/Production" : "";
        AllWeaponBaseList = ById<EquipmentBaseScriptable>("BaseEquipment", item => item.BaseID);
        AllLootBaseList = ById<LootBaseScriptable>("BaseLoot" + production, item => item.BaseID);
        AllAlienBaseList = ById<AlienBaseScriptable>("BaseTork" + production, item => item.BaseID);
        AllSetBaseList = ById<SetBaseScriptable>("BaseSet" + production, item => item.BaseID);
        AllCharacterBaseList = ById<CharacterBaseScriptable>("BaseCharacter" + production, item => item.BaseID);
        AllAlienTypeList = ById<AlienTypeScriptable>("TorkType", type => type.AlienTypeId);
        AllEnvironmentBaseList = ById<EnvironmentScriptable>("Environments", environment => environment.BaseID);

        // Ids need to be unique only within one kind, and their case matters. Two assets that both
        // lack an id also count as duplicates.
        Dictionary<string, T> ById<T>(string folder, Func<T, string> id) where T : Asset
        {
            var assets = new Dictionary<string, T>();
            // Failing here names both assets, where overwriting would silently hide one of them.
            foreach (var asset in world.Resources.LoadAll<T>(Root + folder))
                if (!assets.TryAdd(id(asset), asset)) throw new ArgumentException($"{asset} and {assets[id(asset)]} have the same id: '{id(asset)}'");
            return assets;
        }
    }

    public IReadOnlyDictionary<string, EquipmentBaseScriptable> AllWeaponBaseList { get; }
    public IReadOnlyDictionary<string, LootBaseScriptable> AllLootBaseList { get; }
    public IReadOnlyDictionary<string, AlienBaseScriptable> AllAlienBaseList { get; }
    public IReadOnlyDictionary<string, SetBaseScriptable> AllSetBaseList { get; }
    public IReadOnlyDictionary<string, CharacterBaseScriptable> AllCharacterBaseList { get; }
    public IReadOnlyDictionary<string, AlienTypeScriptable> AllAlienTypeList { get; }
    public IReadOnlyDictionary<string, EnvironmentScriptable> AllEnvironmentBaseList { get; }

    public ICharacterBase? GetCharacterBase(string? baseID) => Find(AllCharacterBaseList, baseID);
    public IEquipmentBase? GetEquipmentBase(string? baseID) => Find(AllWeaponBaseList, baseID);
    public ILootBase? GetLootBase(string? baseID) => Find(AllLootBaseList, baseID);
    public SetBaseScriptable? GetSetBase(string? baseID) => Find(AllSetBaseList, baseID);
    public EnvironmentScriptable? GetEnvironmentsBase(string? baseID) => Find(AllEnvironmentBaseList, baseID);

    /// <summary>Unlike the other methods, logs a message if there is no such alien.</summary>
    public IAlienBase? GetAlienBase(string? baseID)
    {
        var alien = Find(AllAlienBaseList, baseID);
        // A null or empty id is logged too, since Find returns null for it.
        if (alien == null) Snitch.Log($"Unable to find Alien with baseID: {baseID}");
        return alien;
    }

    /// <summary>Returns the hero, alien, crystal or set with this ID, searched in this order.</summary>
    public ILocalizedUIItemResource? GetResource(string? baseID) =>
        Find(AllCharacterBaseList, baseID) ?? Find(AllAlienBaseList, baseID) ?? Find(AllLootBaseList, baseID) ?? (ILocalizedUIItemResource?)Find(AllSetBaseList, baseID);

    /// <summary>
    /// The check comes first because a dictionary lookup with a null key throws. It also means that
    /// an asset with an empty id can't be found through these methods.
    /// </summary>
    static T? Find<T>(IReadOnlyDictionary<string, T> all, string? baseID) where T : class => string.IsNullOrEmpty(baseID) ? null : all.GetValueOrDefault(baseID);
}
