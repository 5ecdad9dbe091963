/*
 * Stores the authored data of a boost and offers it to the rest of the game through
 * ICharacterAbilityBase.
 */
namespace Vell.Game.Model;

/// <summary>A boost: an ability that a hero brings into battle.</summary>
public sealed class CharacterAbilityScriptable : Asset, ICharacterAbilityBase
{
    [Authored] public int EnergyCost { get; init; }
    [Authored] public string LocalizedNameID { get; init; } = "";
    [Authored] public string LocalizedDescriptionID { get; init; } = "";
    [Authored] public string LocalizedTitleID { get; init; } = "";
    [Authored] public string BaseID { get; init; } = "";
    [Authored] internal WeakAssetReference _launchLogicWeakAssetReference = new();
    [Authored] public Equipment? Equipment { get; init; }
    [Authored] public WeakAssetReference SimpleWeakAsset { get; init; } = new();
    [Authored] public WeakAssetReference ComplexWeakAsset { get; init; } = new();
    /// <summary>
    /// Description texts refer to these by Id, and BoostDescriptionService takes the first match,
    /// so a duplicate Id would never reach the text.
    /// </summary>
    [Authored] public IReadOnlyList<BoostProperty> Properties { get; init; } = [];

    /// <summary>
    /// Exposes the authored field through its interface type.
    /// </summary>
    public IWeakAssetReference LaunchLogicTemplateWeakAssetReference => _launchLogicWeakAssetReference;
    public EquipmentType WeaponType => EquipmentType.launch;
}
