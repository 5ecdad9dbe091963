namespace Vell.Arena;

public sealed partial class CombatTorkInstance
{
    /// <summary>What a change of a meter comes to after all that strengthens or weakens it; rounded towards nothing.</summary>
    /// <param name="baseDelta">Above 0 it heals.</param>
    /// <param name="modifier">How much stronger or weaker it has become.</param>
    public int CalculateDistortedDelta(CombatTorkInstance target, CombatTorkMeterType meterType, float baseDelta, out float modifier)
    {
        modifier = baseDelta > 0
            ? StatBag.HealingAppliedDistortion[meterType].Current
            : StatBag.DamageDealtDistortion[meterType].Current * target.StatBag.DamageReceivedDistortion[meterType].Current;
        return (int)MathF.Floor(MathF.Abs(modifier * baseDelta)) * MathF.Sign(baseDelta);
    }

    /// <param name="amount">What is below 0 counts as nothing.</param>
    /// <param name="baseReportedModifier">How much stronger than usual the hit was already; it makes the number larger.</param>
    public void ModifyMeterWithDistortion(
        CombatTorkInstance target, CombatTorkMeterType meterType, float amount, HealthEffectType effectType, bool showNumbers,
        float baseReportedModifier = 1)
    {
        amount = Math.Max(0, amount);
        int delta = CalculateDistortedDelta(target, meterType, effectType == HealthEffectType.Heal ? amount : -amount, out float modifier);
        if (delta != 0) target.GetMeter(meterType).AddValue(delta);
        if (!showNumbers) return;
        liveInstance.Current?.TorkNumberDisplay.CreateDamageNumber(
            delta, modifier * baseReportedModifier, meterType, ComputeAttackType(effectType, target));
    }

    public TorkNumberDisplayType ComputeAttackType(HealthEffectType effectType, CombatTorkInstance opposing) =>
        (effectType, opposing == this) switch
        {
            (HealthEffectType.Heal, true) => TorkNumberDisplayType.HealSelf,
            (HealthEffectType.Heal, false) => TorkNumberDisplayType.HealOther,
            (_, true) => TorkNumberDisplayType.DamageSelf,
            _ => TorkNumberDisplayType.DamageOther,
        };
}
