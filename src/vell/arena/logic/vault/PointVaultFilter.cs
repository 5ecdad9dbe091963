namespace Vell.Arena;

/// <summary>Strengthens or weakens damage by its type.</summary>
public sealed class PointVaultFilter
{
    public float AttackBurstMultiplier = 1, AttackStaminaMultiplier = 1, AttackStabilityMultiplier = 1;
    public float DefendBurstMultiplier = 1, DefendStaminaMultiplier = 1, DefendStabilityMultiplider = 1;

    public decimal FilterDamage(TorkSequenceType type, int amount) => amount * (decimal)(type switch
    {
        TorkSequenceType.BaseStability => AttackStabilityMultiplier,
        // Stamina is lost by the one who defends.
        TorkSequenceType.BaseStamina => DefendStaminaMultiplier,
        _ => AttackBurstMultiplier,
    });
}
