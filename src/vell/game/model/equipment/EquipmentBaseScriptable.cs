namespace Vell.Game.Model;

public sealed class EquipmentBaseScriptable : Asset, IEquipmentBase
{
    [Authored] public string BaseID { get; init; } = "";
    [Authored] public string LocalizedNameID { get; init; } = "";
    [Authored] public string LocalizedDescriptionID { get; init; } = "";
    [Authored] public string LocalizedTitleID { get; init; } = "";
    [Authored] public IReadOnlyList<AlienRewardTag> RewardTag { get; init; } = [];
    [Authored] public EquipmentType WeaponType { get; init; }
    [Authored] internal WeakAssetReference _avatarWeakAsset = new();
    [Authored] public WeakAssetReference ComplexWeakAsset { get; init; } = new();
    [Authored] public Equipment? Equipment { get; init; }
    [Authored] internal NavigablePanelScriptable? _flowLocation;

    public WeakAssetReference SimpleWeakAsset => _avatarWeakAsset;

    /// <summary>The menu tab that belongs to the item.</summary>
    public NavigablePanelScriptable? LocationInFlow => _flowLocation;
}
