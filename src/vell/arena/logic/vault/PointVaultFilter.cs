namespace Vell.Arena;

/// <summary>Multiplies damage by a factor for its type. Not used by the game.</summary>
public sealed class PointVaultFilter
{
    public float AttackBurstMultiplier = 1, AttackStaminaMultiplier = 1, AttackStabilityMultiplier = 1;
    public float DefendBurstMultiplier = 1, DefendStaminaMultiplier = 1, DefendStabilityMultiplider = 1;

    public decimal FilterDamage(TorkSequenceType type, int amount) => amount * (decimal)(type switch
    {
        TorkSequenceType.BaseStability => AttackStabilityMultiplier,
        // Only stamina is multiplied by a factor of the defender.
        TorkSequenceType.BaseStamina => DefendStaminaMultiplier,
        _ => AttackBurstMultiplier,
    });
}
