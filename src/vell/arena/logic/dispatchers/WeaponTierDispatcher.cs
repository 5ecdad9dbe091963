namespace Vell.Arena;

/// <summary>Dispatches on activation if the equipment has one of the chosen star tiers.</summary>
public sealed class WeaponTierDispatcher : BaseDispatcher
{
    [InjectOptional] readonly CombatEquipmentInstance? combatEquipmentInstance;

    [Authored] public bool tier1, tier2, tier3, tier4, tier5;

    protected override void InitializedThenEnabled()
    {
        bool[] enabledTiers = [tier1, tier2, tier3, tier4, tier5];
        if (combatEquipmentInstance?.Progress.StarTier.Current is >= 1 and <= 5 and var tier && enabledTiers[tier - 1]) Dispatch();
    }
}
