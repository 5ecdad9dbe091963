namespace Vell.Arena;

/// <summary>Shows its object only for the chosen star tiers. The tier is read once, from the selection in a menu or else from the equipment in a fight.</summary>
public sealed class EnableBasedOnWeaponTier : VantrelInitializableBehaviour
{
    [InjectOptional] readonly CombatEquipmentInstance? combatEquipmentInstance;
    [InjectOptional] readonly ITierProvider? _menuTierProvider;

    [Authored] public bool tier1, tier2, tier3, tier4, tier5;

    protected override void Initialized()
    {
        bool[] enabledTiers = [tier1, tier2, tier3, tier4, tier5];
        int? current = _menuTierProvider?.CurrentTier ?? combatEquipmentInstance?.Progress.StarTier.Current;
        if (current is >= 1 and <= 5 and var tier) Object.SetActive(enabledTiers[tier - 1]);
    }
}
