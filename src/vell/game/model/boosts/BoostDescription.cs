namespace Vell.Game.Model;

/// <summary>A boost as screens show it.</summary>
public sealed class BoostDescription
{
    public required string LocalizedTitle { get; init; }
    public required string LocalizedDescription { get; init; }
    public required string LocalizedLevel { get; init; }
    public UnlockType UnlockState { get; init; }

    /// <summary>Null once the boost is unlocked.</summary>
    public string? LocalizedLockedReason { get; init; }
    public int EnergyCost { get; init; }
    public required List<NamedEquipmentProperty> NamedEquipmentProperties { get; init; }
    public required IWeakAssetReference CombatLogic { get; init; }

    public enum UnlockType
    {
        /// <summary>The hero has too few stars.</summary>
        CannotUnlock,
        CanUnlock,
        IsUnlocked,
    }
}
