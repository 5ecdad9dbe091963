namespace Vell.Game.Model;

/// <summary>The definition of a weapon. Players can't get weapons at present.</summary>
public sealed class EquipmentBaseScriptable : Asset, IEquipmentBase
{
    [Authored] public string BaseID { get; init; } = "";
    [Authored] public string LocalizedNameID { get; init; } = "";
    [Authored] public string LocalizedDescriptionID { get; init; } = "";
    [Authored] public string LocalizedTitleID { get; init; } = "";

    /// <summary>Has no effect at present: rewards contain no weapons.</summary>
    [Authored] public IReadOnlyList<AlienRewardTag> RewardTag { get; init; } = [];
    [Authored] public EquipmentType WeaponType { get; init; }
    [Authored] internal WeakAssetReference _avatarWeakAsset = new();
    [Authored] public WeakAssetReference ComplexWeakAsset { get; init; } = new();
    [Authored] public Equipment? Equipment { get; init; }
    [Authored] internal NavigablePanelScriptable? _flowLocation;

    public WeakAssetReference SimpleWeakAsset => _avatarWeakAsset;

    /// <summary>The menu tab that belongs to the weapon.</summary>
    public NavigablePanelScriptable? LocationInFlow => _flowLocation;
}
