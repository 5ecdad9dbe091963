namespace Vell.Arena;

/// <summary>Shows its object only for the chosen star tiers, once and for all: those of a menu's choice, or else of the equipment in a fight.</summary>
public sealed class EnableBasedOnWeaponTier : VantrelInitializableBehaviour
{
    [InjectOptional] readonly CombatEquipmentInstance? combatEquipmentInstance;
    [InjectOptional] readonly ITierProvider? _menuTierProvider;

    [Authored] public bool tier1, tier2, tier3, tier4, tier5;

    protected override void Initialized()
    {
        bool[] chosen = [tier1, tier2, tier3, tier4, tier5];
        int? current = _menuTierProvider?.CurrentTier ?? combatEquipmentInstance?.Progress.StarTier.Current;
        if (current is >= 1 and <= 5 and var tier) Object.SetActive(chosen[tier - 1]);
    }
}
