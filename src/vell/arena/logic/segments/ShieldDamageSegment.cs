namespace Vell.Arena;

/// <summary>Adds defence against a type of attack, more for leaders of a higher level.</summary>
public sealed class ShieldDamageSegment(
    CombatCharacterInstance characterInstance, DefenceSystem defense, TorkSequenceType damageType, int baseDamageAmount,
    float damageScalingPerLevel) : InstantSegment(new(Interruptable: true, CheckPoint: false, Disposable: false, Priority: 0))
{
    public override string SegmentName => $"Shield Damage: {baseDamageAmount}";

    protected override void Run()
    {
        float bonus = damageScalingPerLevel * baseDamageAmount * characterInstance.Progress.Level.Current;
        defense.AddToBank(damageType, (int)MathF.Floor(bonus + baseDamageAmount));
    }
}
