namespace Vell.Arena;

public sealed partial class CombatTorkInstance
{
    /// <summary>Returns by how much a meter changes after everything that strengthens or weakens the change. Rounded towards zero.</summary>
    /// <param name="baseDelta">Above 0 to heal, below 0 for damage.</param>
    /// <param name="modifier">The factor that was applied.</param>
    public int CalculateDistortedDelta(CombatTorkInstance target, CombatTorkMeterType meterType, float baseDelta, out float modifier)
    {
        modifier = baseDelta > 0
            ? StatBag.HealingAppliedDistortion[meterType].Current
            : StatBag.DamageDealtDistortion[meterType].Current * target.StatBag.DamageReceivedDistortion[meterType].Current;
        return (int)MathF.Floor(MathF.Abs(modifier * baseDelta)) * MathF.Sign(baseDelta);
    }

    /// <summary>Damages or heals a meter of the target, by the amount that <see cref="CalculateDistortedDelta"/> returns.</summary>
    /// <param name="amount">Values below 0 count as 0.</param>
    /// <param name="baseReportedModifier">A factor that the amount includes already. It only affects how large the number is shown.</param>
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

    public TorkNumberDisplayType ComputeAttackType(HealthEffectType effectType, CombatTorkInstance target) =>
        (effectType, target == this) switch
        {
            (HealthEffectType.Heal, true) => TorkNumberDisplayType.HealSelf,
            (HealthEffectType.Heal, false) => TorkNumberDisplayType.HealOther,
            (_, true) => TorkNumberDisplayType.DamageSelf,
            _ => TorkNumberDisplayType.DamageOther,
        };
}
