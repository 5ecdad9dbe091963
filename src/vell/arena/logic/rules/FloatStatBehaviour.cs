/*
 * Turns statType into one stat of the bag that belongs to the chosen target. StatBehaviour calls
 * GetRelevantStat on activation and requests a modifier with the subclass's Value, so a subclass
 * only has to supply the number.
 */
namespace Vell.Arena;

/// <summary>Multiplies a distortion, which is a factor for damage or healing, by a value. The other stats are increased by the value.</summary>
public abstract class FloatStatBehaviour : StatBehaviour<float>
{
    /// <summary>
    /// The values are implicit, 0 to 10 in this order, so a member inserted in between renumbers
    /// those after it. A new member also needs its own case in GetRelevantStat, or it falls through
    /// to DodgeChance.
    /// </summary>
    public enum StatType
    {
        BurstDamageDealtDistortion,
        StaminaDamageDealtDistortion,
        StabilityDamageDealtDistortion,
        BurstDamageReceivedDistortion,
        StaminaDamageReceivedDistortion,
        StabilityDamageReceivedDistortion,
        BurstHealingAppliedDistortion,
        StaminaHealingAppliedDistortion,
        StabilityHealingAppliedDistortion,
        DodgeChance,
        KnockbackResistance,
    }

    [Authored] public StatType statType;

    public override Stat<float, float> GetRelevantStat()
    {
        // Looks up the owner's bag on each call. StaminaDamageReceivedDistortion, for example,
        // then selects the Stamina entry of DamageReceivedDistortion.
        var bag = RelevantStatBag;
        return statType switch
        {
            StatType.BurstDamageDealtDistortion => bag.DamageDealtDistortion[CombatTorkMeterType.Burst],
            StatType.StaminaDamageDealtDistortion => bag.DamageDealtDistortion[CombatTorkMeterType.Stamina],
            StatType.StabilityDamageDealtDistortion => bag.DamageDealtDistortion[CombatTorkMeterType.Stability],
            StatType.BurstDamageReceivedDistortion => bag.DamageReceivedDistortion[CombatTorkMeterType.Burst],
            StatType.StaminaDamageReceivedDistortion => bag.DamageReceivedDistortion[CombatTorkMeterType.Stamina],
            StatType.StabilityDamageReceivedDistortion => bag.DamageReceivedDistortion[CombatTorkMeterType.Stability],
            StatType.BurstHealingAppliedDistortion => bag.HealingAppliedDistortion[CombatTorkMeterType.Burst],
            StatType.StaminaHealingAppliedDistortion => bag.HealingAppliedDistortion[CombatTorkMeterType.Stamina],
            StatType.StabilityHealingAppliedDistortion => bag.HealingAppliedDistortion[CombatTorkMeterType.Stability],
            StatType.KnockbackResistance => bag.KnockbackResistance,
            _ => bag.DodgeChance,
        };
    }
}
