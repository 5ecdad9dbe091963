namespace Vell.Arena;

/// <summary>Adds defence against a type of attack, more for heroes of a higher level.</summary>
/// <param name="baseDamageAmount">The defence without the bonus for the hero's level.</param>
/// <param name="damageScalingPerLevel">The bonus for each level, as a fraction of the base amount.</param>
public sealed class ShieldDamageSegment(
    CombatCharacterInstance characterInstance, DefenceSystem defence, TorkSequenceType damageType, int baseDamageAmount,
    float damageScalingPerLevel) : InstantSegment(new(Interruptable: true, CheckPoint: false, Disposable: false, Priority: 0))
{
    public override string SegmentName => $"Shield Damage: {baseDamageAmount}";

    protected override void Run()
    {
        float bonus = damageScalingPerLevel * baseDamageAmount * characterInstance.Progress.Level.Current;
        defence.AddToBank(damageType, (int)MathF.Floor(bonus + baseDamageAmount));
    }
}
